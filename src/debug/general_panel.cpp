/*
 * Gives testers buttons to change money, boosters, lives, progress, time and logs, mostly by
 * calling the game's own controllers. OnCreate fills what stays the same, while OnActivate brings
 * the fields and switches up to date each time the panel opens. The level that the three dropdowns
 * show is kept in one field, which ShowLevels corrects and GoToLevel uses. Jumps to a level and
 * through time end in ReloadHotel, so that the scene is built again from the changed state.
 */
#include "debug/general_panel.h"

#include "account/login/social_facebook_controller.h"
#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "configuration/confs_controller.h"
#include "configuration/tester.h"
#include "debug/debug_screen.h"
#include "engine/base/random.h"
#include "engine/base/read_text.h"
#include "engine/system/application.h"
#include "engine/system/preferences.h"
#include "engine/text/localization.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "hotel/hotel_config.h"
#include "menu/settings/settings_controller.h"
#include "platform/advertisements/rewarded_videos.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/chests/chest_window.h"
#include "save/game_state.h"
#include "services/consent/gdpr.h"
#include "services/logs/logs_controller.h"
#include "shop/holidays/holidays_manager.h"
#include "streak/win_streak_controller.h"
#include "upgrades/upgrades_controller.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Notify;

static const FlowMessage FromTester{"debug"};
// The order counts: OnCreate lists the boosters in the dropdown in this order, and SetItems finds
// them again by position.
static constexpr BoosterName AllBoosters[] = {BoosterName::SuperStaff, BoosterName::DoubleIncome,
                                              BoosterName::SuperStation, BoosterName::DjinnTonic, BoosterName::Rocket};

void GeneralPanel::Describe(engine::Type<GeneralPanel>& type) {
  type.Field("greeting", &GeneralPanel::greeting)
      .Field("account", &GeneralPanel::account)
      .Field("deviceIdField", &GeneralPanel::deviceIdField)
      .Field("regsDropdown", &GeneralPanel::regsDropdown)
      .Field("locsDropdown", &GeneralPanel::locsDropdown)
      .Field("lvlsDropdown", &GeneralPanel::lvlsDropdown)
      .Field("itemsDropdown", &GeneralPanel::itemsDropdown)
      .Field("itemsInputField", &GeneralPanel::itemsInputField)
      .Field("plusDaysInput", &GeneralPanel::plusDaysInput)
      .Field("plusHoursInput", &GeneralPanel::plusHoursInput)
      .Field("setItemsPanel", &GeneralPanel::setItemsPanel)
      .Field("showDebugTimers", &GeneralPanel::showDebugTimers)
      .Field("showAllLangs", &GeneralPanel::showAllLangs)
      .Field("enableLogsToggle", &GeneralPanel::enableLogsToggle)
      .Field("fullLogsToggle", &GeneralPanel::fullLogsToggle)
      .Field("chest", &GeneralPanel::chest)
      .Call("PlusCoins", &GeneralPanel::PlusCoins)
      .Call("PlusCryst", &GeneralPanel::PlusCryst)
      .Call("AddBoosters", &GeneralPanel::AddBoosters)
      .Call("ShowSetItems", &GeneralPanel::ShowSetItems)
      .Call("SetItems", &GeneralPanel::SetItems)
      .Call("BecomeImmortal", &GeneralPanel::BecomeImmortal)
      .Call("RemoveImmortal", &GeneralPanel::RemoveImmortal)
      .Call("DropLife", &GeneralPanel::DropLife)
      .Call("OpenTokenBox", &GeneralPanel::OpenTokenBox)
      .Call("ChooseLevel", &GeneralPanel::ChooseLevel)
      .Call("GoToLevel", &GeneralPanel::GoToLevel)
      .Call("PlusDays", &GeneralPanel::PlusDays)
      .Call("PlusHours", &GeneralPanel::PlusHours)
      .Call("DeliverAll", &GeneralPanel::DeliverAll)
      .Call("SkipWinStreak", &GeneralPanel::SkipWinStreak)
      .Call("SetHalloween", &GeneralPanel::SetHalloween)
      .Call("SetDebugTimers", &GeneralPanel::SetDebugTimers)
      .Call("SetAllLangs", &GeneralPanel::SetAllLangs)
      .Call("SetLogs", &GeneralPanel::SetLogs)
      .Call("SetFullLogs", &GeneralPanel::SetFullLogs)
      .Call("CheckAdverts", &GeneralPanel::CheckAdverts)
      .Call("ReadTexts", &GeneralPanel::ReadTexts)
      .Call("Reset", &GeneralPanel::Reset)
      .Call("Restart", &GeneralPanel::Restart)
      .Inject(&GeneralPanel::Init);
}

void GeneralPanel::OnCreate() {
  const std::string& id = engine::Application::Get().DeviceId();
  // The first and last five characters, so "abcdefghij1234" becomes "abcde...j1234". The minimum
  // keeps the unsigned subtraction from wrapping around for a shorter id.
  const std::string shortId = id.substr(0, 5) + "..." + id.substr(id.size() - std::min<size_t>(5, id.size()));
  greeting->SetText(fmt::format("Hello {}! This is device {}", TesterName(), shortId));
  std::vector<std::string> items{"Gold", "Crystals"};
  for (BoosterName booster : AllBoosters) items.push_back(engine::EnumName(booster));
  itemsDropdown->SetOptions(items);
}

void GeneralPanel::OnActivate() {
  // Starts from the player's own level, so a choice made earlier but not used is forgotten.
  level = ProgressController::Instance()->LevelId();
  ShowLevels();
  account->SetText("");
  // If several networks are logged in, the last one in the list is shown.
  for (ISocialController* login : ISocialController::All())
    if (login->IsLogged()) account->SetText(login->network + "Id: " + login->AccountId());
  deviceIdField->SetValue(engine::Application::Get().DeviceId(), Notify::No);
  // Here and below, Notify::No keeps the switches from calling their setters when they only show
  // the present state.
  showDebugTimers->SetOn(TesterView::ShowDebugTimers, Notify::No);
  showAllLangs->SetOn(TesterView::ShowAllLangs, Notify::No);
  if (LogsController* logs = LogsController::Instance()) {
    enableLogsToggle->SetOn(logs->IsLogsEnabled(), Notify::No);
    fullLogsToggle->SetOn(logs->Platform().ShowStackTrace, Notify::No);
  }
}

/// Whatever was going on in the hotel ends with it.
static void ReloadHotel() {
  // Comes before the loading, so that no pause from the old scene carries over into the new one.
  PauseController::Instance()->UnpauseAll();
  ScenesLoadingController::Instance()->LoadSceneByTemplate("GameScene");
}

// What the player has

void GeneralPanel::PlusCoins() { BalanceController::Instance()->AddCoins(1000, FromTester); }
void GeneralPanel::PlusCryst() { BalanceController::Instance()->AddCryst(25, FromTester); }

void GeneralPanel::AddBoosters() {
  for (BoosterName booster : AllBoosters) BoostersController::Instance()->AddBooster(booster, 10, FromTester);
}

void GeneralPanel::ShowSetItems() { setItemsPanel->SetActive(true); }

void GeneralPanel::SetItems() {
  int amount = 0;
  // Text that is no number, or a negative amount, changes nothing.
  if (!engine::ReadNumber(itemsInputField->Value(), amount) || amount < 0) return;
  BalanceController& balance = *BalanceController::Instance();
  const int item = itemsDropdown->Value();
  if (item == 0) {
    // Takes away all there is and then adds the amount: with 300 coins and 50 entered, 300 go and
    // 50 come.
    balance.RemoveCoins(balance.Coins(), FromTester);
    balance.AddCoins(amount, FromTester);
  } else if (item == 1) {
    balance.RemoveCryst(balance.Cryst(), FromTester);
    balance.AddCryst(amount, FromTester);
  } else {
    // The first two entries are gold and crystals, so entry 4 is AllBoosters[2], SuperStation.
    BoostersController::Instance()->SetBooster(AllBoosters[item - 2], amount);
  }
}

void GeneralPanel::BecomeImmortal() { BuffController::Instance()->AddBuff(BuffName::Immortality, 3600); }

void GeneralPanel::RemoveImmortal() {
  BuffController::Instance()->RemoveBuff(BuffName::Immortality);
  CloseScreen();
}

void GeneralPanel::DropLife() { LivesController::Instance()->DropLive(); }

void GeneralPanel::OpenTokenBox() {
  ProgressRewardInfo box;
  box.active = true;
  // Each of the three boosters gets a random number of tokens, with the number that makes up a
  // whole booster as the upper bound.
  for (BoosterName booster : {BoosterName::SuperStaff, BoosterName::SuperStation, BoosterName::DoubleIncome})
    box.content.SetToken(booster, engine::Random::Get().Range(1, BoostersController::TokensToBooster(booster)));
  // Has to be set before the window is shown, because the function below reads it back through
  // GetRewardInfo.
  ChapterChestController::Instance()->SetDebugReward(box);
  // The chest is captured by value rather than through this, so the function does not depend on
  // the panel, which is closed right after.
  WindowManager::ShowWindow<ChestWindow>([chest = chest](ChestWindow& window) {
    ChapterChestController& chests = *ChapterChestController::Instance();
    const auto& info = chests.GetRewardInfo();
    // The reward is not gained here, but when the window calls the function that it is given.
    window.Initialize(chest, {info, &info->content}, [] { ChapterChestController::Instance()->GainReward(); });
    window.Show();
  });
  CloseScreen();
}

// Levels and time

template <class Items, class Name>
static void Fill(engine::Dropdown& list, const Items& items, int& chosen, const Name& name) {
  std::vector<std::string> options;
  for (const auto& item : items) options.push_back(name(item, int(options.size())));
  // Corrects the caller's index too: 7 in a list of five becomes 4. The inner maximum gives 0 for
  // an empty list, where std::clamp would otherwise get an upper bound below the lower one.
  chosen = std::clamp(chosen, 0, std::max(0, int(options.size()) - 1));
  list.SetOptions(options);
  list.SetValue(chosen, Notify::No);
}

/// Another region may have fewer locations, and those fewer levels: the nearest one is chosen then.
void GeneralPanel::ShowLevels() {
  const auto named = [](const auto& item, int) { return item.name; };
  const auto& regions = ConfsController::Instance()->regions;
  // Goes from the top down, since each Fill brings its index into range before the next list is
  // looked up with it.
  Fill(*regsDropdown, regions, level.region, named);
  const auto& locations = regions.at(size_t(level.region)).locations;
  Fill(*locsDropdown, locations, level.location, named);
  Fill(*lvlsDropdown, locations.at(size_t(level.location)).levels, level.level, [this](const auto&, int index) {
    // Levels are counted from 0 inside, but shown from 1.
    return fmt::format("{} ({})", index + 1, LevelId{level.region, level.location, index}.String());
  });
}

void GeneralPanel::ChooseLevel(int) {
  // All three lists are read again, whichever was changed. ShowLevels sets them without notifying,
  // so this is not called in a circle.
  level = {regsDropdown->Value(), locsDropdown->Value(), lvlsDropdown->Value()};
  ShowLevels();
}

void GeneralPanel::GoToLevel() {
  ProgressController& progress = *ProgressController::Instance();
  // Progress is changed before the hotel is loaded, so that the new scene starts from the chosen
  // level.
  progress.DebugSetLevel(level);
  const auto& regions = ConfsController::Instance()->regions;
  for (size_t region = 0; region < regions.size(); ++region)
    for (size_t location = 0; location < regions[region].locations.size(); ++location)
      if (OffTimer* income = progress.Incomes().FindIncomeTimer(int(region), int(location))) *income = OffTimer::Zero();
  engine::Preferences::Get().Delete("WinStreakWindow_ShownMilestoneLevel");
  WinStreakController::Instance()->SetStreakStartAvailableDebug();
  // Must be set before the reload, so that the loading can see it.
  HotelConfigHolder::DebugJumpLoad = true;
  ReloadHotel();
}

static void LetPass(float hours) {
  // The time is moved before the reload, so the hotel is built with the later time.
  GameState::Instance()->PlusTime(hours);
  ReloadHotel();
}

void GeneralPanel::PlusDays() {
  int days = 0;
  // Whole days turned into hours: 2 gives 48. Text that is no number lets no time pass and reloads
  // nothing.
  if (engine::ReadNumber(plusDaysInput->Value(), days)) LetPass(24 * float(days));
}

void GeneralPanel::PlusHours() {
  float hours = 0;
  if (engine::ReadNumber(plusHoursInput->Value(), hours)) LetPass(hours);
}

void GeneralPanel::DeliverAll() {
  // Checked here as well, although the buttons that open the screen are hidden without cheats.
  if (!settingsController->Cheats()) return;
  ProgressController::Instance()->Upgrades()->DebugDeliver();
  GameState::Instance()->Save();
}

void GeneralPanel::SkipWinStreak() {
  WinStreakController& streak = *WinStreakController::Instance();
  // Moves the streak's time forward by all that is left except ten seconds, with the seconds
  // turned into hours, so that its end can be watched.
  streak.PlusTime((streak.StreakTimeLeft() - TimeDelta::FromSec(10)).Sec() / 3600);
}

// The game itself

void GeneralPanel::SetHalloween(bool on) { holidaysManager->SetDebug(on); }

void GeneralPanel::SetDebugTimers(bool on) { TesterView::ShowDebugTimers = on; }
void GeneralPanel::SetAllLangs(bool on) { TesterView::ShowAllLangs = on; }

void GeneralPanel::SetLogs(bool on) {
  // There may be no LogsController in the scene; the switch then has no effect.
  if (LogsController* logs = LogsController::Instance()) logs->SetIsLogsEnabled(on);
}

void GeneralPanel::SetFullLogs(bool on) {
  if (LogsController* logs = LogsController::Instance()) logs->Platform().ShowStackTrace = on;
}

void GeneralPanel::CheckAdverts() { RewardedVideos::Get().ValidateIntegration(); }

void GeneralPanel::ReadTexts() { engine::Localization::Get().Load(); }
void GeneralPanel::Restart() { EventManager::Fire(System_Reload{}); }

/// The next start is that of a new player, who has agreed to the terms before.
void GeneralPanel::Reset() {
  GameState::Instance()->Delete();  // First, since the logout would be saved.
  for (ISocialController* login : ISocialController::All()) login->TryLogout();
  // Entries with the consent prefix stay, so the agreement outlasts the reset.
  engine::Preferences::Get().DeleteAllBut(GDPR::PREFS_PREFIX);
  engine::Application::Get().Quit();
}

void GeneralPanel::CloseScreen() {
  // The panel looks for the screen above it and does nothing if it is used elsewhere.
  if (auto* screen = InParents<DebugScreen>()) screen->HidePanels();
}

}  // namespace Corvane
