/*
 * Runs the menu's activities one at a time and turns menu events into requests for them. OnFrame
 * starts something new only while the menu is in place, not paused, not busy and not behind a shop
 * window. Hiding or deactivating the menu interrupts what is running. Show and Hide work through
 * the animator if there is one, and otherwise through the object's active state.
 */
#include "menu/main_menu_controller.h"

#include "engine/animation/animator.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "services/analytics/analytics_controller_old.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrade_animation_manager.h"
#include "windows/window_manager.h"

namespace Corvane {

void MainMenuController::Describe(engine::Type<MainMenuController>& type) {
  type.Field("interfaceBlocker", &MainMenuController::interfaceBlocker);
}

void MainMenuController::OnCreate() {
  SceneSingleton::OnCreate();
  // OnActivate, OnDeactivate and OnFrame use these two without a check, so they must be built
  // before any of those runs.
  activityExecutor = std::make_unique<ActivityExecutor>(*this);
  activities = std::make_unique<MenuActivities>(*this);
  EventManager::Subscribe(this, &MainMenuController::OnShowJournal);
  EventManager::Subscribe(this, &MainMenuController::OnShowReturnProgress);
  EventManager::Subscribe(this, &MainMenuController::OnBlockInterface);
  EventManager::Subscribe(this, &MainMenuController::OnAskLookingAround);
}

void MainMenuController::OnActivate() {
  AnalyticsControllerOld::CustomEvent("ScreenShown", {{"screen", "MainMenu"}});
  activities->Require();
  EventManager::Fire(Game_MainMenuControllerEnabled{});
}

void MainMenuController::OnDeactivate() { activityExecutor->Interrupt(); }

/// Nobody is called away from that.
static bool IsShopping() {
  const WindowManager& windows = WindowManager::Instance();
  return windows.IsPrevWindow(WindowType::ShopWindow) || windows.IsPrevWindow(WindowType::PurchaseSuccessWindow);
}

/// Not while it comes in, nor while somebody who has just arrived is shown the hotel.
bool MainMenuController::IsThere() const {
  const auto* animator = Get<engine::Animator>();
  // Without an animator there is no way in to wait for, and not being hidden is enough.
  return !hidden && (!animator || animator->Current().Is("There"));
}

void MainMenuController::OnFrame() {
  if (!IsThere() || PauseActivities || activityExecutor->IsRunning() || IsShopping()) return;
  // The order is the priority: the search begins at the front each time and ends with the first
  // activity that starts.
  for (IActivityGenerator* generator : activities->InOrder())
    if (activityExecutor->TryRunActivity(*generator)) return;
}

bool MainMenuController::IsOnLaunchActivity(const IActivityGenerator& generator) const {
  return activityExecutor->IsOnLaunchActivity(generator);
}

void MainMenuController::OnShowJournal(const Menu_ShowJournal& event) {
  // The id is set before the journal is required, so the request finds it in place. An event that
  // names no upgrade gets the recommended one.
  activities->journal.RecommendedId =
      event.Upgrade.empty() ? RecommendationController::Instance()->RecommendedUpgrade() : event.Upgrade;
  activities->LeaveInPeace();
  activities->journal.Require(false);
  // The book comes at once, and the hotel goes on behind it.
  if (UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance()) hotel->Interrupt();
}

void MainMenuController::OnShowReturnProgress(const Menu_ShowReturnProgress& event) {
  if (event.Wanted)
    activities->returnProgress.Require(false);
  else
    activities->returnProgress.Cancel();
}

// The asker reads the answer through the pointer in its event, which therefore has to be valid.
void MainMenuController::OnAskLookingAround(const Menu_AskLookingAround& event) {
  *event.Allowed = Object().Active() && !IsInterfaceBlocked();
}

void MainMenuController::BlockInterface(bool blocked) {
  if (interfaceBlocker) interfaceBlocker->SetActive(blocked);
}

void MainMenuController::Show(bool instant) {
  hidden = false;
  Object().SetActive(true);
  BlockInterface(false);
  auto* animator = Get<engine::Animator>();
  if (!animator) return;
  // A "Disable" still pending from an earlier Hide must not take effect on a menu that is shown
  // again.
  animator->ResetTrigger("Disable");
  animator->SetBool("IsHidden", false);
  if (instant) animator->SetTrigger("Instant");
}

void MainMenuController::Hide(bool instant, bool dontDisable) {
  // Set before the interruption below, so that OnFrame cannot start the next activity in its
  // place.
  hidden = true;
  BlockInterface(true);
  if (auto* animator = Get<engine::Animator>()) {
    animator->SetBool("IsHidden", true);
    if (instant) animator->SetTrigger("Instant");
    // With an animator the object is not deactivated here; that is left to what follows the
    // trigger.
    if (!dontDisable) animator->SetTrigger("Disable");
  } else if (!dontDisable) {
    Object().SetActive(false);
  }
  // Hide may be called before OnCreate has built the executor.
  if (activityExecutor) activityExecutor->Interrupt();
}

}  // namespace Corvane
