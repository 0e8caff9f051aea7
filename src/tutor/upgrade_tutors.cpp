#include "engine/scene/scenes.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/places/waypoint.h"
#include "menu/level_starter.h"
#include "menu/main_menu_controller.h"
#include "menu/play_button_widget.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "tutor/hold.h"
#include "tutor/tutors.h"
#include "upgrades/journal/delivery_window.h"
#include "upgrades/journal/journal_button.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/upgrade_animation_manager.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

/// The tutorials that lead into the journal of upgrades.
namespace Corvane {

using engine::RealSeconds;
using engine::SceneObject;
using Anchor = Talker::Anchor;
using Direction = Talker::Direction;
using Portrait = Talker::Portrait;

/// What an upgrade costs next can be paid, without crystals in place of coins.
static bool CanPay(UpgradeShop::Item& item) {
  const UpgradeShop::TierData& next = item.Next();
  return BalanceController::Instance()->CanAfford(next.PriceCoins, next.PriceCryst);
}

// The journal

static JournalWindow* OpenJournal() {
  JournalWindow* journal = nullptr;
  WindowController* window = nullptr;
  return WindowManager::TryGetCurrentController(journal, window) && window->IsVisible() ? journal : nullptr;
}

static auto WindowsToClose() {
  return engine::Until([] { return !WindowManager::Instance().HasWindows(); });
}

/// Ends when the journal is there, or when it did not come. A courier who waits would only come between it and the
/// player, who can tap nothing but the lesson.
static engine::Routine ShowJournalAt(std::string key) {
  co_await WindowsToClose();
  WindowManager::ShowWindow<JournalWindow>([=](JournalWindow& journal) {
    journal.IgnoreDeliveries = true;
    journal.Get<WindowController>()->HideAction = WindowController::HideActionType::Destroy;
    journal.Show(key);
  });
  co_await engine::Until([] { return OpenJournal() || !WindowManager::Instance().HasWindows(); });
  // The tap that led here has asked the menu for the same.
  MainMenuController::Instance()->ShowJournalActivityGenerator().Cancel();
}

/// Takes it away once the purchase has been seen.
static engine::Routine CloseJournal() {
  co_await RealSeconds(0.45f);
  if (JournalWindow* journal = OpenJournal()) journal->Get<WindowController>()->HideWhenShown();
}

static SceneObject* JournalButtonOf(MainMenuController& menu) {
  auto* button = menu.InChildren<JournalSummoner>();
  return button ? &button->Object() : nullptr;
}

// On to the next level

/// Lets the player see what is new before the next level begins.
static engine::Routine RevealUpgrades() {
  if (UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance()) co_await hotel->PlayUpgradeAnimation();
}

static engine::Routine PointToPlay(TutorStep step) {
  const engine::Ref<PlayButtonWidget> button = MainMenuController::Instance()->InChildren<PlayButtonWidget>();
  if (!button) co_return;
  co_await RealSeconds(1.2f);
  step.targets = {{button->Btn()->Object()}};
  co_await Play(step);
}

// What is there at once

/// Has the player buy the first one of its kind. The menu shows it in the hotel by itself, and is quiet for the next
/// level.
static engine::Routine BuyFirst(std::string name, std::string term) {
  UpgradeShop::Item* item = UpgradeShop::FindItem(name);
  if (!item || item->Tier() > 0 || !CanPay(*item)) co_return;
  {
    const Hold hold;
    MainMenuController::Instance()->RecommendationActivityGenerator().Cancel();
    co_await ShowJournalAt(item->Name);
    while (OpenJournal() && item->Tier() <= 0 && CanPay(*item))
      co_await Play({.targets = {{OpenJournal()->Card().UpgradeButton().Object()}},
                     .term = term,
                     .anchor = Anchor::Left,
                     .fade = false});
    co_await CloseJournal();
  }
  co_await WindowsToClose();
}

engine::Routine Tutors::DeskUpgradeTutor() { return BuyFirst("reception_desk", "Tutorials/DeskUpgrade"); }

engine::Routine Tutors::SofaUpgradeTutor() { return BuyFirst("sofa", "Tutorials/SofaUpgrade"); }

// A thing for the kitchen, which has to be delivered

namespace {

/// Finishing a delivery costs nothing as long as it lives.
struct FreePayoff {
  FreePayoff() { UpgradesController::FreePayoff = true; }
  ~FreePayoff() { UpgradesController::FreePayoff = false; }
};

}  // namespace

static engine::Routine ShowKitchen() {
  BoundedCamera& camera = *BoundedCamera::Instance();
  camera.AutoZoom(camera.HotelBoundsSampled(), 0.3f, true);
  co_await RealSeconds(1.5f);
  TutorStep step{.targets = {{Waypoint::Get("HotelRoot/floor/kitchen", false), {1.5f, 1.5f}, {0, 50}}},
                 .term = "Tutorials/TimersLobby/1",
                 .portrait = Portrait::Felix,
                 .anchor = Anchor::Left,
                 .noFingers = true,
                 .showTapToContinue = true};
  co_await Play(step);
  step.term = "Tutorials/TimersLobby/2";
  step.portrait = Portrait::Rosa;
  step.anchor = Anchor::BottomRight;
  step.direction = Direction::Left;
  co_await Play(step);
  if (BoundedCamera* after = BoundedCamera::Instance()) after->AutoZoom(after->MenuBoundsSampled(), 0.3f, true);
}

/// Ends when the thing has been bought and delivered, or when the player cannot have it.
static engine::Routine OrderIt(UpgradeShop::Item* item, std::shared_ptr<Progress::Upgrade> record) {
  const auto isOnItsWay = [=] { return record->Timer.isActive && record->Packed < 1 && record->Tier() < 1; };
  const auto isWanted = [=] { return !record->Timer.isActive && record->Packed < 1 && record->Tier() < 1; };
  co_await Play({.targets = {{JournalButtonOf(*MainMenuController::Instance())}},
                 .term = isOnItsWay() ? "Tutorials/TimersLobby/3a" : "Tutorials/TimersLobby/3",
                 .portrait = Portrait::Felix,
                 .anchor = Anchor::Bottom,
                 .direction = Direction::Left});
  co_await ShowJournalAt(item->Name);
  TutorStep step;
  step.anchor = Anchor::Left;
  step.fade = false;
  while (OpenJournal() && isWanted() && CanPay(*item)) {
    step.term = "Tutorials/TimersLobby/4";
    step.targets = {{OpenJournal()->Card().UpgradeButton().Object()}};
    co_await Play(step);
  }
  const FreePayoff free;
  while (OpenJournal() && isOnItsWay()) {
    step.term = "Tutorials/TimersLobby/5";
    step.targets = {{OpenJournal()->Card().PayoffButton().Object()}};
    TutorScreen::Instance()->Play(step);
    // It may also arrive by itself meanwhile.
    co_await engine::Until([=] { return !TutorScreen::Shown() || !isOnItsWay(); });
  }
  if (TutorScreen::Shown()) TutorScreen::Instance()->HideTutor();
  if (JournalWindow* journal = OpenJournal()) journal->Get<WindowController>()->HideWhenShown();
  co_await WindowsToClose();
}

engine::Routine Tutors::SandwicherTutor() {
  UpgradeShop::Item* item = UpgradeShop::FindItem("ny_sandwitcher");
  if (!item) co_return;
  item->OverrideJournalLock = true;
  const auto upgrades = ProgressController::Instance()->Upgrades();
  const auto record = upgrades->GetUpgradeData(*item);
  if (record->Tier() > 0 || record->Packed > 0) co_return;
  upgrades->PushAutoUnlocks(false, false);
  const bool isNew = record->Tier() < 1 && record->Packed < 1 && !record->Timer.isActive;
  if (isNew && !CanPay(*item)) co_return;
  {
    const Hold hold;
    if (isNew)
      co_await ShowKitchen();
    else
      co_await RealSeconds(1.2f);
    co_await OrderIt(item, record);
  }
  if (record->Packed > 0) co_await WindowManager::ShowWindowRoutine<DeliveryWindow>();
  {
    const Hold hold;
    co_await RevealUpgrades();
    co_await PointToPlay({.term = "Tutorials/TimersLobby/7", .portrait = Portrait::Felix, .anchor = Anchor::TopRight});
  }
  co_await LevelStarter::Instance()->PlayFlow();
}

}  // namespace Corvane
