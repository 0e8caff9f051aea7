/*
 * Presents the last chest of a hotel and then moves the player on. Show builds one row per reward
 * and already queues the flights of coins and crystals in endingSequence, but does not play it.
 * OpenChest then animates the chest and the rows, and only at its end lets the button be pressed.
 * The click gains the reward, adds the hiding of the window and MoveOn to the same sequence, and
 * plays it, so the flights come first.
 */
#include "menu/loc_switch_window.h"

#include "configuration/confs_controller.h"
#include "engine/time/moves.h"
#include "engine/ui/image.h"
#include "menu/chooser/enter_hotel.h"
#include "menu/main_menu_controller.h"
#include "player/money/balance_widget.h"
#include "player/progress/progress_controller.h"
#include "rewards/buff_duration.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/chests/chest_animators.h"
#include "rewards/flying/resource_flying_controller.h"
#include "sound/sound_manager.h"
#include "values/locale_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

using engine::Inactive;

void LocSwitchWindow::Describe(engine::Type<LocSwitchWindow>& type) {
  type.Field("compSample", &LocSwitchWindow::compSample)
      .Field("compLayout", &LocSwitchWindow::compLayout)
      .Field("title", &LocSwitchWindow::title)
      .Field("text", &LocSwitchWindow::text)
      .Field("getBtn", &LocSwitchWindow::getBtn)
      .Field("chest", &LocSwitchWindow::chest)
      .Field("emptyChest", &LocSwitchWindow::emptyChest)
      .Field("coinsWidget", &LocSwitchWindow::coinsWidget)
      .Field("crystalWidget", &LocSwitchWindow::crystalWidget)
      .Field("compIcons", &LocSwitchWindow::compIcons);
}

namespace {

/// Where the player's way leads from here.
struct NextLocation {
  // The member initialisers below run before this body, so the current level is already in here
  // when the lookup reads it.
  NextLocation() {
    exists = ConfsController::Instance()->TryGetNextLocationNum(here.region, here.location, region, location);
  }
  // Picks the text's key by the way ahead. From region 0, location 3 to region 1, location 0 it is
  // "Windows/LocSwitch/0-3to1-0"; from location 2 to location 3 within region 0 it is
  // "Windows/LocSwitch/2to3". The key for the end needs both: no next location, and a current
  // level equal to lastProgressLevel.
  std::string Message() const {
    const LocationInfo* now = ProgressController::Instance()->CurrentLocation();
    if (!exists && now && here == now->lastProgressLevel) return "Windows/LocSwitch/done";
    return region != 0 ? fmt::format("Windows/LocSwitch/{}-{}to{}-{}", here.region, here.location, region, location)
                       : fmt::format("Windows/LocSwitch/{}to{}", here.location, location);
  }

  const LevelId here = ProgressController::Instance()->LevelId();
  int region = 0, location = 0;
  bool exists = false;
};

}  // namespace

void LocSwitchWindow::Show() {
  // AddRows dereferences this component without a check, so it has to be there first.
  Object().GetOrAdd<engine::TermParameters>();
  // Old rows must go at once, because OpenChest animates whatever children the layout has.
  compLayout->DestroyChildrenNow();
  compSample->SetActive(false);
  closing = false;
  // A fresh sequence drops the callbacks of an earlier showing. This has to come before AddRows,
  // which appends the new flights.
  endingSequence = {};
  if (const auto& chest = ChapterChestController::Instance()->GetRewardInfo()) AddRows(chest->content);

  const NextLocation next;
  LocaleUtils::SetLocale(text.Get(), next.Message());
  LocaleUtils::SetLocale(title.Get(), next.exists ? "Windows/LocSwitch/Title" : "Windows/LocSwitch/TitleLastLevel");
  LocaleUtils::SetLocale(getBtn->InChildren<engine::Text>(Inactive::Include),
                         next.exists ? "Windows/LocSwitch/Button" : "Windows/LocSwitch/ButtonLastLevel");
  getBtn->interactable = false;
  getBtn->Object().SetLocalScale(0);
  // Without this, a second Show would register the handler twice.
  getBtn->click.Clear();
  getBtn->click.Add(this, &LocSwitchWindow::OnCloseButtonClicked);
  Get<WindowController>()->Show();
  Start(OpenChest());
}

// The rewards

engine::Text& LocSwitchWindow::AddRow(const std::string& icon) {
  engine::SceneObject& row = compSample->CopyInactive(compLayout.Get());
  row.SetActive(true);
  // A reward without an icon still gets its row and label; only the picture is not replaced.
  if (const auto* picture = compIcons.Find(icon))
    row.InChildren<engine::Image>()->SetSprite(*picture);
  else
    engine::Log::Warning("LocSwitchWindow has no icon for {}", icon);
  return *row.InChildren<engine::Text>();
}

// Only queues the flight, which starts when the click plays endingSequence. It leaves from the
// label's parent object.
void LocSwitchWindow::Fly(const engine::Text& row, IFlyingResourceTarget& target, FlyingResourceType type, int amount) {
  engine::SceneObject& source = *row.Object().Parent();
  endingSequence.AppendCallback(&source, [&source, &target, type, amount] {
    if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
      flights->Launch(source, target, type, amount, true);
  });
}

void LocSwitchWindow::AddRows(const RewardContent& reward) {
  auto& parameters = *Get<engine::TermParameters>();
  for (const auto& [booster, amount] : reward.Boosters())
    AddRow(engine::EnumName(booster)).SetText(std::to_string(amount));
  for (const auto& [buff, seconds] : reward.Buffs())
    if (seconds > 0)
      LocaleUtils::SetLocale(&AddRow(engine::EnumName(buff)), BuffDuration(seconds, parameters), &Object());
  const int coins = reward.Coins(), crystals = reward.Crystals();
  if (coins > 0) {
    engine::Text& row = AddRow("coins");
    row.SetText(std::to_string(coins));
    Fly(row, *coinsWidget, FlyingResourceType::Gold, coins);
  }
  if (crystals > 0) {
    engine::Text& row = AddRow("crystals");
    row.SetText(std::to_string(crystals));
    Fly(row, *crystalWidget, FlyingResourceType::Crystals, crystals);
  }
  // One wait serves both flights, as no interval lies between their callbacks. With neither coins
  // nor crystals the window hides without it.
  if (coins > 0 || crystals > 0) endingSequence.AppendInterval(1.75f);
}

engine::Routine LocSwitchWindow::OpenChest() {
  using Chest = RewardChestAnimator::States;
  std::vector<engine::Ref<engine::SceneObject>> looks;
  // Only the "Look" inside each row is shrunk and moved, so the rows themselves keep their places
  // in the layout.
  for (const auto& row : compLayout->Children()) looks.emplace_back(row->Find("Look"))->SetLocalScale(0);
  chest->Go(Chest::Show);
  co_await engine::Until([this] { return chest->Is(Chest::WaitingLoop); });
  chest->Go(Chest::OpenAnim);
  co_await engine::RealSeconds(0.3f);  // Until the lid is up.
  // Taken before the chest starts to move, so that all rewards come from where it was opened.
  const engine::Vec3 middle = chest->Object().Position();
  engine::MoveTo(chest->Object(), emptyChest->Position(), 0.45f).Ease(engine::Easing::InOutQuad).Play();
  engine::ScaleTo(chest->Object(), emptyChest->LocalScale(), 0.45f).Ease(engine::Easing::InOutQuad).Play();
  for (const auto& look : looks) {
    look->SetPosition(middle);
    // Local zero is the look's own place in its row. Looks start 0.16 s apart but fly for 0.4 s,
    // so they overlap: with three rows they start at 0, 0.16 and 0.32 s, and the button follows at
    // about 0.48 s.
    engine::MoveLocalTo(*look, {}, 0.4f).Play();
    engine::ScaleTo(*look, 1, 0.4f).Ease(engine::Easing::OutBack).Play();
    Sound::Play(AudioEvent::ChestlootFly);
    co_await engine::RealSeconds(0.16f);
  }
  getBtn->interactable = true;
  engine::ScaleTo(getBtn->Object(), 1, 0.3f).Ease(engine::Easing::OutBack).Play();
}

// The end

void LocSwitchWindow::OnCloseButtonClicked() {
  // A second click would gain the reward again and append the ending twice. Show opens this gate
  // anew.
  if (std::exchange(closing, true)) return;
  // What was in the chest flies for a while before the window goes.
  ChapterChestController::Instance()->GainReward();
  // The menu shows nothing more when its scene is about to go.
  if (MainMenuController* menu = MainMenuController::Instance(); menu && !CustomClosedAction && NextLocation().exists)
    menu->PauseActivities = true;
  // The window is only deactivated when it is hidden, so that what follows still comes.
  endingSequence.AppendCallback(Get<WindowController>(), &WindowController::HideWhenShown)
      .AppendInterval(0.33f)
      .AppendCallback(this, &LocSwitchWindow::MoveOn)
      .Play();
}

void LocSwitchWindow::MoveOn() {
  // The action is taken out of the member before it is called, so it serves one closing only and
  // may itself set a new one.
  if (CustomClosedAction) return std::exchange(CustomClosedAction, {})();
  const NextLocation next;
  if (next.exists) EnterHotel(next.region, next.location);
}

}  // namespace Corvane
