/*
 * Plays the player's part between levels: each handler works one screen or window type by tapping
 * its buttons, and the factories at the end choose which. A tap may close a window or bring up
 * another, so the work is cut into small steps. What must outlive a handler goes through
 * SharedParams. The main menu asks for a film there, the journal takes that up and leaves word
 * whether films are to be had, and the play window drops wishes that are still open before it
 * plays.
 */
#include "boosters/booster_button.h"
#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "bot/auto_bot.h"
#include "bot/menu/menu_handler.h"
#include "bot/taps/click_helper.h"
#include "engine/base/format.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "level/windows/play_window.h"
#include "level/windows/win_window.h"
#include "menu/main_menu_controller.h"
#include "menu/play_button_widget.h"
#include "menu/start_menu.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_utils.h"
#include "shop/additional_window.h"
#include "shop/adverts/televisor_widget_script.h"
#include "shop/adverts/televisor_window.h"
#include "upgrades/journal/journal_button.h"
#include "upgrades/journal/journal_card.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/journal/status_bar.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

namespace {

double Now() { return engine::Clock::Get().RealTime(); }

// Without a button nothing happens, so callers can pass on whatever a lookup gave them.
void Click(const engine::Button* button) {
  if (button) ClickHelper::ClickRectTransform(&button->Object());
}

void Note(SharedParams& sharedParams, const char* name, const char* details) {
  sharedParams.Journal.Create(name).SetParameter(CustomParameter::Details, details).Send();
}

/// False when there is none to watch.
bool Watch(const engine::Button* button, SharedParams& sharedParams, const char* details,
           const char* name = "Advertisement") {
  // A button that can't be used counts as no film, so that callers turn to their other way out.
  // True means that it was tapped, not that the film was seen to its end.
  if (!button || !button->Usable()) return false;
  Note(sharedParams, name, details);
  Click(button);
  return true;
}

// Needs an open window. MenuAutoBot sees to that when a step begins, as it updates a window's
// handler only while a window of that type lies on top. After a tap this may be another window.
const WindowController& TopWindow() { return *WindowManager::Instance().CurrentWindow(); }

/// Windows that want nothing but to be answered, and the buttons that do it.
struct Answer {
  WindowType window;
  std::string_view button;
};
// A window may have several rows: DeliveryWindow is answered with OpenBox and with Get, whichever
// is there. The names must match those of the scene objects that carry the buttons. The factory
// searches this table before its switch, so a window listed here needs no case there.
constexpr Answer Answers[] = {
    {WindowType::ChestWindow, "Button"},
    {WindowType::DailyBonusWindow, "DailyBonusWindow"},
    {WindowType::DeliveryWindow, "OpenBox"},
    {WindowType::DeliveryWindow, "Get"},
    {WindowType::HotelChooser, "XButton"},
    {WindowType::LocSwitchWindow, "Button"},
    {WindowType::PlayerReturnFinishWindow, "OkBtn"},
    {WindowType::PlayerReturnProgressWindow, "OkBtn"},
    {WindowType::PlayerReturnStartWindow, "OkBtn"},
    {WindowType::RetryLevelWindow, "ToJournalBtn"},
    {WindowType::SecondChanceWindow, "XButton"},
    {WindowType::WinStreakEndWindow, "OkBtn"},
    {WindowType::WinStreakStartWindow, "OkBtn"},
    {WindowType::WinStreakWindow, "OkBtn"},
    {WindowType::WinWindow, "Button"},
    // The bot buys nothing, and has no opinion.
    {WindowType::AdErrorWindow, "OkButton"},
    {WindowType::CompensationWindow, "OkButton"},
    {WindowType::EnterNameWindow, "XButton"},
    {WindowType::LastLevelWindow, "OkButton"},
    {WindowType::NewUpdateWindow, "XButton"},
    {WindowType::NoInternetWindow, "OkButton"},
    {WindowType::NotificationsPermissionWindow, "CancelButton"},
    {WindowType::OfferRejectWindow, "YesButton"},
    {WindowType::OfferWindow, "XButton"},
    {WindowType::PurchaseFailedWindow, "OkButton"},
    {WindowType::PurchaseSuccessWindow, "OkButton"},
    {WindowType::RateUsWindow, "RefuseBtn"},
    {WindowType::SaveFailedWindow, "OkButton"},
    {WindowType::SaveLostWindow, "OkButton"},
    {WindowType::SaveProgressWindow, "XButton"},
    {WindowType::ShopWindow, "XButton"},
    {WindowType::SuccessSyncWindow, "OkButton"},
    {WindowType::TokensInfoWindow, "XButton"},
    {WindowType::VoteUsWindow, "RefuseBtn"},
    {WindowType::WIPWindow, "OkButton"},
    // These only somebody else opens.
    {WindowType::ExchangeWindow, "XButton"},
    {WindowType::LanguageWindow, "XButton"},
    {WindowType::LevelExitWindow, "StayButton"},
    {WindowType::PauseWindow, "ContinueButton"},
    {WindowType::QuitGameWindow, "ReturnButton"},
    {WindowType::SettingsWindow, "XButton"},
    {WindowType::StreakLoseConfirmWindow, "GiveUpButton"},
};

/// Presses all of them that are there.
class AnswerHandler : public MenuHandler {
 public:
  // A button without a row for this type of window is left alone. As long as the window stays,
  // each step taps again, so a tap that came to nothing is repeated.
  void Update() override {
    const WindowController& window = TopWindow();  // The first tap may be its end.
    if (!window.IsVisible()) return;
    for (const engine::Button* button : window.Object().AllInChildren<engine::Button>())
      for (const Answer& answer : Answers)
        if (answer.window == window.Type && answer.button == button->Object().Name()) Click(button);
  }
};

/// Reads what was earned, and has the coins doubled. Whoever plays as a person goes without, since levels are tuned by
/// what these earn.
class WinWindowHandler final : public AnswerHandler {
 public:
  explicit WinWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  // Nothing is tapped until the window has finished counting. What Watch returns doesn't matter
  // here: with or without a film, the window is answered in the same step.
  void Update() override {
    const auto* window = TopWindow().Get<WinWindow>();
    if (window && !window->HasCounted()) return;
    if (window && !sharedParams.Config.IsPerson) Watch(window->AdButton(), sharedParams, "Win window double reward");
    // While this is set, the main menu doesn't open the journal for films. Clearing it after a win
    // gives deliveries another chance.
    sharedParams.JournalAdsUnavailable = false;
    AnswerHandler::Update();
  }

 private:
  SharedParams& sharedParams;
};

/// Watches what there is, and takes the crystals.
class TelevisorWindowHandler final : public MenuHandler {
 public:
  explicit TelevisorWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  // One tap a step: the film while its button is usable, then the reward if that button is active,
  // and otherwise the one that hides the window. A film that can still be watched goes before a
  // reward that is ready.
  void Update() override {
    const auto* window = TopWindow().Get<TelevisorWindow>();
    if (!window || Watch(&window->AdButton(), sharedParams, "TV advertisement")) return;
    Click(window->RewardButton().ActiveAndEnabled() ? &window->RewardButton() : TopWindow().HideButton.Get());
  }

 private:
  SharedParams& sharedParams;
};

// The menu is looked up anew at each step, so one that isn't there yet is simply waited for.
class StartMenuHandler final : public MenuHandler {
  void Update() override {
    if (const auto* menu = engine::Scenes::Get().First<StartMenu>()) Click(menu->PlayButton());
  }
};

/// Lets what was ordered arrive, and goes on to the next level.
class MainMenuHandler final : public MenuHandler {
 public:
  explicit MainMenuHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  // Takes the first way that applies and leaves the rest to later steps. In emulated sessions
  // these are the television, the end of a session that has its wins, and films for deliveries;
  // otherwise it is the delivery of what was ordered. Only when none of them has anything to do is
  // the journal opened, the bot ended or a level played.
  void Update() override {
    const MainMenuController* menu = MainMenuController::Instance();
    if (Now() < waitUntilTime || !menu || !menu->IsIdle() || menu->IsInterfaceBlocked()) return;
    ConfigState& config = sharedParams.Config;
    if (config.SessionEmulationEnabled) {
      const auto* television = menu->InChildren<TelevisorWidgetScript>();
      if (television && television->Btn().Usable()) return Click(&television->Btn());
      // By default the tenth win ends a session. Waiting sets SessionWins back to 0, so the next
      // step gets past this line; if there was no game to wait in, the count stays and the next
      // step tries again.
      if (sharedParams.SessionWins >= config.SessionsSchedule.WinsPerSession)
        return void(sharedParams.WaitNextSession());
      if (HastenDeliveries(*menu)) return;
    } else if (DeliverJournalItems()) {
      return;  // The menu shows them first.
    }
    // Set before the tap, so that the step half a second later doesn't tap once more while the
    // journal or the play window is still on its way.
    waitUntilTime = Now() + 1;
    if (WantsJournal()) {
      if (const auto* journal = menu->InChildren<JournalSummoner>())
        ClickHelper::ClickRectTransform(&journal->Object());
    } else if (config.LevelsLeft == 0) {
      // Only a count of exactly 0 leads here. The default of -1 is never counted down, so it plays
      // on without end.
      InstanceProvider::SwitchOff();
    } else if (const auto* play = menu->InChildren<PlayButtonWidget>()) {
      Click(play->Btn());
    }
  }

 private:
  // Does more than answer: when nothing is recommended, both wishes are dropped. The journal could
  // not fulfil them, and DoUpgradeAtAnyCost, which is otherwise dropped only at a purchase, would
  // make the menu open it again and again.
  bool WantsJournal() const {
    if (sharedParams.Config.WithoutUpgrades) return false;
    if (RecommendationController::Instance()->RecommendedUpgrade().empty()) {
      sharedParams.Forget(MenuAction::OpenJournal);
      sharedParams.Forget(MenuAction::DoUpgradeAtAnyCost);
    }
    // The button tells a person that something can be bought.
    if (sharedParams.Config.IsPerson && RecommendationController::Instance()->IsRecommendedAvailable()) return true;
    return sharedParams.IsRequired(MenuAction::OpenJournal) || sharedParams.IsRequired(MenuAction::DoUpgradeAtAnyCost);
  }
  /// Opens the journal at what is under way, as long as films help there.
  bool HastenDeliveries(const MainMenuController& menu) {
    const auto* deliveries = menu.InChildren<StatusBar>();
    const auto* first = deliveries ? deliveries->InChildren<JournalSummoner>() : nullptr;
    // With nothing under way, or after a visit that found no usable film, the caller goes on
    // towards the next level instead.
    if (!first || sharedParams.JournalAdsUnavailable) return false;
    // Has to be set by the time the journal is open: its handler watches a film only on this
    // request, and does so before it thinks of buying.
    sharedParams.Require(MenuAction::WatchJournalAds);
    ClickHelper::ClickRectTransform(&first->Object());
    waitUntilTime = Now() + 0.4;
    return true;
  }
  /// Players wait for hours, the bot does not. Returns whether anything was on its way.
  static bool DeliverJournalItems() {
    UpgradesController& upgrades = *ProgressController::Instance()->Upgrades();
    float longest = 0;
    for (const auto& [key, upgrade] : upgrades.All())
      if (upgrade->Timer.isActive) longest = std::max(longest, upgrade->Timer.NextTickDelta().Sec());
    // Rounding down and adding one always gives more hours than the longest timer has left: 5400
    // seconds are 1.5 hours and make 2, and exactly 3600 seconds make 2 as well. The shorter
    // timers are covered by the same jump.
    if (longest > 0) upgrades.PlusTime(std::floor(longest / 3600) + 1);
    return longest > 0;
  }

  SharedParams& sharedParams;
  // The first pause counts from the making of the handler, which happens each time the main menu
  // comes to lie on top again.
  double waitUntilTime = Now() + 0.4;
};

/// Nothing is bought here: testers get the lives that they lack.
class AdditionalWindowHandler final : public MenuHandler {
 public:
  explicit AdditionalWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  // Lives are seen to first, because the film button belongs to the window that the last tap
  // hides.
  void Update() override {
    if (LivesController::Instance()->Lives() <= 0) RestoreLives();
    Click(TopWindow().HideButton.Get());
  }

 private:
  // Outside emulated sessions the Immortality buff is simply handed out, and a note tells of it.
  // In emulated ones only a player's ways are open: the film if its button is usable, or else the
  // pause until the next session, which also sets the session's wins and losses back to 0.
  void RestoreLives() {
    if (!sharedParams.Config.SessionEmulationEnabled) {
      BuffController::Instance()->AddBuff(BuffName::Immortality, 60);
      return Note(sharedParams, "BecomeImmortalUsed", "Haven't lives to continue");
    }
    const auto* window = TopWindow().Get<AdditionalWindow>();
    if (!window || !Watch(window->AdButton(), sharedParams, "Lives restored", "AdvertisementViewed"))
      sharedParams.WaitNextSession();
  }

  SharedParams& sharedParams;
};

/// Takes a booster along when one is asked for, and plays.
class PlayWindowHandler final : public MenuHandler {
 public:
  explicit PlayWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  // A wished-for booster takes more than one step. The first taps its button and returns; once the
  // booster is active, canTake is false and a later step goes on to play.
  void Update() override {
    if (sharedParams.Config.LevelsLeft == 0) return Click(TopWindow().HideButton.Get());  // It came by itself.
    constexpr BoosterName wanted = BoosterName::SuperStaff;
    const bool canTake =
        BoostersController::IsBoosterAvailable(wanted) && !BoostersController::Instance()->IsBoosterActive(wanted);
    if (canTake && sharedParams.IsRequired(MenuAction::UseSuperStaffBooster)) {
      // Only an empty stock is filled, so steps that repeat the tap don't add a booster each time.
      if (BoostersController::Instance()->GetBoosterCount(wanted) == 0) {
        // Or a tap on it would lead to where boosters are sold.
        BoostersController::Instance()->AddFreeBooster(wanted);
        Note(sharedParams, "booster added", "SuperStaff");
      }
      // If the window has no button for it, the loop ends without a return, and the level is
      // played without the booster.
      for (const BoosterButton* button : TopWindow().Object().AllInChildren<BoosterButton>())
        if (button->booster == wanted) return ClickHelper::ClickRectTransform(&button->Object());
    }
    // Both wishes end here, fulfilled or not. Otherwise a booster that can't be taken would be
    // asked for at each later level, and a film that no journal took up would come first at the
    // next visit.
    sharedParams.Forget(MenuAction::UseSuperStaffBooster);
    sharedParams.Forget(MenuAction::WatchJournalAds);
    if (const auto* window = TopWindow().Get<PlayWindow>()) Click(window->PlayButton());
  }

 private:
  SharedParams& sharedParams;
};

/// Buys what the journal recommends, as long as there is money for it.
class JournalWindowHandler final : public MenuHandler {
 public:
  explicit JournalWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {
    // Being open is all that this wish asks for. Left standing, it would make the main menu open
    // the journal again after each close.
    sharedParams.Forget(MenuAction::OpenJournal);
  }

  // Goes through a round with pauses in between: a film if one was requested, a tap on the
  // recommended item, and the purchase once the card shows that item. Buy clears itemClicked, so
  // the next round starts with the next recommendation, until there is none or the money is short
  // and the journal closes.
  void Update() override {
    const auto* journal = TopWindow().Get<JournalWindow>();
    if (Now() < timeToContinue || !journal) return;
    if (sharedParams.IsRequired(MenuAction::WatchJournalAds) && HastenDelivery(journal->Card())) return;
    const JournalItem* item = Recommended(*journal);
    if (!item) return Close();
    // The exchange returns the old flag and sets it: the first step taps the item and leaves, and
    // later ones go on to look at the card.
    if (!std::exchange(itemClicked, true)) return Click(item->Object(), 0.4);
    // It may lie beyond the edge of the list, but the journal opens at what is recommended.
    if (journal->Card().CurrentItem() != item) {
      // The main menu answers this wish by opening the journal anew, with a fresh handler that has
      // not tapped any item yet.
      sharedParams.Require(MenuAction::OpenJournal);
      return Close();
    }
    // Must come before the check of resources, which would otherwise close the journal with the
    // wish still open, only for the main menu to open it again.
    if (sharedParams.IsRequired(MenuAction::DoUpgradeAtAnyCost)) GrantPrice(*item->Item());
    if (!journal->Card().HasResourcesForUpgrade()) return Close();
    Buy(journal->Card());
  }

 private:
  // Uses up the request, so that one visit watches one film at most and the main menu has to ask
  // for the next. If there is none, Update goes on to the recommendation in the same step.
  bool HastenDelivery(const JournalCard& card) {
    sharedParams.Forget(MenuAction::WatchJournalAds);
    sharedParams.JournalAdsUnavailable = !Watch(card.AdButton(), sharedParams, "Delivery ads");
    timeToContinue = Now() + 0.4;
    return !sharedParams.JournalAdsUnavailable;
  }
  // Null makes Update close the journal. In Hardcore mode a win, which sets LoseStreak to 0, means
  // that nothing is bought; from the first loss on, the first recommended item counts.
  const JournalItem* Recommended(const JournalWindow& journal) const {
    if (sharedParams.Config.WithoutUpgrades) return nullptr;
    const bool thrifty = sharedParams.Config.JournalUpgradesMode == JournalUpgradesMode::Hardcore;
    if (thrifty && sharedParams.LoseStreak == 0) return nullptr;
    const auto found = std::ranges::find_if(journal.Items(), [](const auto& item) { return item->IsRecommended(); });
    return found == journal.Items().end() ? nullptr : found->Get();
  }
  // Fills up just what is missing, for each currency on its own: with a price of 500 coins and a
  // balance of 320, 180 are added, and a balance of 500 or more stays as it is.
  static void GrantPrice(UpgradeShop::Item& item) {
    const UpgradeShop::TierData& next = item.Next();
    BalanceController& balance = *BalanceController::Instance();
    if (const int coins = next.PriceCoins - balance.Coins(); coins > 0)
      balance.AddCoins(coins, {AnalyticsUtils::Source::Debug});
    if (const int crystals = next.PriceCryst - balance.Cryst(); crystals > 0)
      balance.AddCryst(crystals, {AnalyticsUtils::Source::Debug});
  }
  // Tells by the balance whether the tap bought something: it is read before and right after, and
  // if neither currency has changed, no row is written.
  void Buy(const JournalCard& card) {
    const BalanceController& balance = *BalanceController::Instance();
    const int coins = balance.Coins(), crystals = balance.Cryst();
    UpgradeShop::Item& item = *card.CurrentItem()->Item();
    // The wish is good for one attempt, whatever comes of it. Clearing the flag as well lets the
    // next step begin with a new recommendation.
    sharedParams.Forget(MenuAction::DoUpgradeAtAnyCost);
    itemClicked = false;
    Click(card.UpgradeButton().Object(), 1);
    if (balance.Coins() == coins && balance.Cryst() == crystals) return;
    sharedParams.Journal.Create("UpgradeJournalItem")
        .SetParameter(CustomParameter::Details, engine::Format("Upgrade {0}. Tier: {1}", item.Name, item.NextTier()))
        .Send();
  }
  // Steps come every half second, so the long pause keeps Update from tapping again while the
  // window goes away.
  void Close() { Click(TopWindow().HideButton->Object(), 2); }
  // Hides the free function of the same name within this class. Each tap made through it also sets
  // the time before which Update does nothing.
  void Click(const engine::SceneObject& object, double pause) {
    ClickHelper::ClickRectTransform(&object);
    timeToContinue = Now() + pause;
  }

  SharedParams& sharedParams;
  double timeToContinue = 0;
  bool itemClicked = false;
};

}  // namespace

// MenuAutoBot calls this only while no window is open, so the screen is either the start menu or
// the main menu.
std::unique_ptr<MenuHandler> CreateMenuHandler(Screen screen, SharedParams& sharedParams) {
  if (screen == Screen::StartMenu) return std::make_unique<StartMenuHandler>();
  return std::make_unique<MainMenuHandler>(sharedParams);
}

// The order matters: WinWindow also has a row in Answers, and if that were searched first, it
// would get a plain AnswerHandler, which neither waits for the counting nor watches the film.
std::unique_ptr<MenuHandler> CreateMenuHandler(WindowType window, SharedParams& sharedParams) {
  if (window == WindowType::WinWindow) return std::make_unique<WinWindowHandler>(sharedParams);
  for (const Answer& answer : Answers)
    if (answer.window == window) return std::make_unique<AnswerHandler>();
  switch (window) {
    case WindowType::AdditionalWindow:
      return std::make_unique<AdditionalWindowHandler>(sharedParams);
    case WindowType::JournalWindow:
      return std::make_unique<JournalWindowHandler>(sharedParams);
    case WindowType::PlayWindow:
      return std::make_unique<PlayWindowHandler>(sharedParams);
    case WindowType::TelevisorWindow:
      return std::make_unique<TelevisorWindowHandler>(sharedParams);
    case WindowType::ConfirmConflictWindow:  // Only a person gives up a save.
    case WindowType::ConflictWindow:
    case WindowType::ConnectionWindow:
    case WindowType::DummyAd:
    case WindowType::LevelFailedWindow:
    case WindowType::ObjectivesWindow:
      // These are left alone on purpose, and their cases keep them out of the warning below. On a
      // null handler MenuAutoBot does nothing until something else lies on top.
      return {};
    default:
      // MenuAutoBot asks for a handler only when what lies on top changes, so this is logged once
      // per appearance and not at every step.
      engine::Log::Warning("WindowHandler doesn't implemented for type {0}", engine::EnumName(window));
      return {};
  }
}

}  // namespace Corvane
