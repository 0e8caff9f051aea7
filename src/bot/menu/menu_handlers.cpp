#include "bot/auto_bot.h"
#include "bot/menu/menu_handler.h"
#include "bot/taps/click_helper.h"
#include "core/game/main_menu_controller.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "menus/boosters/booster_button.h"
#include "menus/play_button/play_button_widget.h"
#include "menus/start_menu/start_menu.h"
#include "meta/boosters/boosters_controller.h"
#include "meta/buffs/buff_controller.h"
#include "meta/lives/lives_controller.h"
#include "meta/progress/progress_controller.h"
#include "meta/upgrades/recommendation_controller.h"
#include "meta/upgrades/upgrades_controller.h"
#include "ui/level_windows/play_window.h"
#include "ui/windows/window_manager.h"

namespace Corvane {

namespace {

double Now() { return engine::Clock::Get().RealTime(); }

void Click(const engine::Button* button) {
  if (button) ClickHelper::ClickRectTransform(&button->Object());
}

const WindowController& TopWindow() { return *WindowManager::Instance().CurrentWindow(); }

/// Presses all buttons of the top window whose names contain a word.
class ButtonsHandler final : public MenuHandler {
 public:
  explicit ButtonsHandler(std::string_view word) : word(word) {}

  void Update() override {
    if (!TopWindow().IsVisible()) return;
    for (const engine::Button* button : TopWindow().Object().AllInChildren<engine::Button>())
      if (button->Object().Name().find(word) != std::string::npos) Click(button);
  }

 private:
  std::string_view word;
};

class StartMenuHandler final : public MenuHandler {
  void Update() override {
    if (const auto* menu = engine::Scenes::Get().First<StartMenu>()) Click(menu->PlayButton());
  }
};

/// Lets what was ordered arrive, and goes on to the next level.
class MainMenuHandler final : public MenuHandler {
 public:
  explicit MainMenuHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  void Update() override {
    const MainMenuController* menu = MainMenuController::Instance();
    if (Now() < waitUntilTime || !menu || !menu->IsIdle() || menu->IsInterfaceBlocked()) return;
    ConfigState& config = sharedParams.Config;
    if (config.SessionEmulationEnabled) {
      if (sharedParams.SessionWins >= config.SessionsSchedule.WinsPerSession)
        return void(sharedParams.WaitNextSession());
    } else {
      DeliverJournalItems();
    }
    if (config.LevelsLeft == 0) return InstanceProvider::SwitchOff();
    if (const auto* play = menu->InChildren<PlayButtonWidget>()) Click(play->Btn());
    waitUntilTime = Now() + 1;
  }

 private:
  /// Players wait for hours, the bot does not.
  static void DeliverJournalItems() {
    UpgradesController& upgrades = *ProgressController::Instance()->Upgrades();
    float longest = 0;
    for (const auto& [key, upgrade] : upgrades.All())
      if (upgrade->Timer.isActive) longest = std::max(longest, upgrade->Timer.NextTickDelta().Sec());
    if (longest > 0) upgrades.PlusTime(std::floor(longest / 3600) + 1);
  }

  SharedParams& sharedParams;
  double waitUntilTime = Now() + 0.4;
};

/// Nothing is bought here: testers get what they lack.
class AdditionalWindowHandler final : public MenuHandler {
 public:
  explicit AdditionalWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  void Update() override {
    if (LivesController::Instance()->Lives() <= 0) RestoreLives();
    BoostersController& boosters = *BoostersController::Instance();
    if (sharedParams.IsRequired(MenuAction::UseSuperStaffBooster) &&
        boosters.GetBoosterCount(BoosterName::SuperStaff) == 0) {
      boosters.AddFreeBooster(BoosterName::SuperStaff);
      Note("booster added", "SuperStaff");
    }
    Click(TopWindow().HideButton.Get());
  }

 private:
  void RestoreLives() {
    if (sharedParams.Config.SessionEmulationEnabled) return void(sharedParams.WaitNextSession());
    BuffController::Instance()->AddBuff(BuffName::Immortality, 60);
    Note("BecomeImmortalUsed", "Haven't lives to continue");
  }
  void Note(const char* name, const char* details) {
    sharedParams.Journal.Create(name).SetParameter(CustomParameter::Details, details).Send();
  }

  SharedParams& sharedParams;
};

/// Takes a booster along when one is asked for, and plays.
class PlayWindowHandler final : public MenuHandler {
 public:
  explicit PlayWindowHandler(SharedParams& sharedParams) : sharedParams(sharedParams) {}

  void Update() override {
    constexpr BoosterName wanted = BoosterName::SuperStaff;
    const bool canTake =
        BoostersController::IsBoosterAvailable(wanted) && !BoostersController::Instance()->IsBoosterActive(wanted);
    if (canTake && sharedParams.IsRequired(MenuAction::UseSuperStaffBooster))
      for (const BoosterButton* button : TopWindow().Object().AllInChildren<BoosterButton>())
        if (button->booster == wanted) return ClickHelper::ClickRectTransform(&button->Object());
    sharedParams.Forget(MenuAction::UseSuperStaffBooster);
    if (const auto* window = TopWindow().Get<PlayWindow>()) Click(window->PlayButton());
  }

 private:
  SharedParams& sharedParams;
};

/// Windows that want nothing but one button.
struct Answer {
  WindowType window;
  const char* button;
};
constexpr Answer Answers[] = {
    {WindowType::ChestWindow, "Button"},         {WindowType::DailyBonusWindow, "Button"},
    {WindowType::LocSwitchWindow, "Button"},     {WindowType::RetryLevelWindow, "ToJournalBtn"},
    {WindowType::SecondChanceWindow, "XButton"}, {WindowType::WinWindow, "Button"},
};

}  // namespace

std::unique_ptr<MenuHandler> CreateMenuHandler(Screen screen, SharedParams& sharedParams) {
  if (screen == Screen::StartMenu) return std::make_unique<StartMenuHandler>();
  return std::make_unique<MainMenuHandler>(sharedParams);
}

std::unique_ptr<MenuHandler> CreateMenuHandler(WindowType window, SharedParams& sharedParams) {
  for (const Answer& answer : Answers)
    if (answer.window == window) return std::make_unique<ButtonsHandler>(answer.button);
  switch (window) {
    case WindowType::AdditionalWindow:
      return std::make_unique<AdditionalWindowHandler>(sharedParams);
    case WindowType::PlayWindow:
      return std::make_unique<PlayWindowHandler>(sharedParams);
    case WindowType::LevelFailedWindow:
    case WindowType::ObjectivesWindow:
      return {};
    default:
      engine::Log::Warning("WindowHandler doesn't implemented for type {0}", engine::EnumName(window));
      return {};
  }
}

}  // namespace Corvane
