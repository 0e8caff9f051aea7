/*
 * Runs the menu's activities one at a time and shows or hides the menu itself. OnCreate builds the
 * executor and lines up the generators; OnFrame then offers them to the executor in that order and
 * stops at the first one that it runs. OnActivate requires the start activity anew, while
 * OnDeactivate and Hide interrupt whatever is running. The hidden flag and PauseActivities both
 * hold back new activities, but setting PauseActivities leaves a running one alone.
 */
#include "core/game/main_menu_controller.h"

#include "core/game/level_starter.h"
#include "engine/animation/animator.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "menus/play_button/play_button_widget.h"
#include "menus/start_menu/quit_game_window.h"
#include "scene/upgrades/upgrade_animation_manager.h"
#include "services/analytics/analytics_controller_old.h"
#include "ui/windows/window_manager.h"

namespace Corvane {

namespace {

class ShowQuitWindow final : public RequirableActivityGenerator {
  engine::Routine Activity() override { return WindowManager::ShowWindowRoutine<QuitGameWindow>(); }
};

/// What the menu does once each time that it is shown, before anything else.
class StartActivities final : public RequirableActivityGenerator {
 public:
  explicit StartActivities(MainMenuController& menu) : menu(menu) {}

 private:
  engine::Routine Activity() override {
    // The button is optional, and the routine ends at once without waiting for its animation.
    if (auto* button = menu.InChildren<PlayButtonWidget>()) button->Animate();
    co_return;
  }

  // The menu owns this generator, so the reference lasts as long as it is needed.
  MainMenuController& menu;
};

/// What is new in the hotel that is loaded just now.
class ShowUpgrades final : public IActivityGenerator {
  bool TryGetActivity(FocusActivity& activity) override {
    // Looked up at each call, since there may be no hotel; then there is simply nothing to show.
    UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance();
    return hotel && hotel->TryGetActivity(activity);
  }
  void Interrupt() override {
    if (UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance()) hotel->Interrupt();
  }
};

}  // namespace

void MainMenuController::Describe(engine::Type<MainMenuController>& type) {
  type.Field("interfaceBlocker", &MainMenuController::interfaceBlocker);
}

void MainMenuController::OnCreate() {
  SceneSingleton::OnCreate();
  activityExecutor = std::make_unique<ActivityExecutor>(*this);
  showQuitWindow = std::make_unique<ShowQuitWindow>();
  showUpgrades = std::make_unique<ShowUpgrades>();
  startActivities = std::make_unique<StartActivities>(*this);
  // The order is the priority: upgrades come before the start activity, and the quit window is
  // asked last. The vector only borrows its pointers.
  activityGenerators = {showUpgrades.get(), startActivities.get()};
  if (LevelStarter* starter = LevelStarter::Instance()) activityGenerators.push_back(starter);
  activityGenerators.push_back(showQuitWindow.get());
}

void MainMenuController::OnActivate() {
  AnalyticsControllerOld::CustomEvent("ScreenShown", {{"screen", "MainMenu"}});
  startActivities->Require(false);
  EventManager::Fire(Game_MainMenuControllerEnabled{});
}

void MainMenuController::OnDeactivate() { activityExecutor->Interrupt(); }

void MainMenuController::OnFrame() {
  if (hidden || PauseActivities || activityExecutor->IsRunning()) return;
  for (IActivityGenerator* generator : activityGenerators)
    if (activityExecutor->TryRunActivity(*generator)) return;
}

bool MainMenuController::IsOnLaunchActivity(const IActivityGenerator& generator) const {
  return activityExecutor->IsOnLaunchActivity(generator);
}

void MainMenuController::BlockInterface(bool blocked) {
  if (interfaceBlocker) interfaceBlocker->SetActive(blocked);
}

void MainMenuController::Show(bool instant) {
  // Cleared first, so that OnFrame may start activities again.
  hidden = false;
  Object().SetActive(true);
  auto* animator = Get<engine::Animator>();
  if (!animator) return;
  // A "Disable" left over from an earlier Hide could otherwise switch off the menu that is just
  // being shown.
  animator->ResetTrigger("Disable");
  animator->SetBool("IsHidden", false);
  if (instant) animator->SetTrigger("Instant");
}

void MainMenuController::Hide(bool instant, bool dontDisable) {
  hidden = true;
  if (auto* animator = Get<engine::Animator>()) {
    animator->SetBool("IsHidden", true);
    if (instant) animator->SetTrigger("Instant");
    if (!dontDisable) animator->SetTrigger("Disable");
  } else if (!dontDisable) {
    // Without an animator nobody would react to the trigger, so the object is switched off
    // directly.
    Object().SetActive(false);
  }
  // The executor is missing until OnCreate has run, and Hide may be called before that.
  if (activityExecutor) activityExecutor->Interrupt();
}

}  // namespace Corvane
