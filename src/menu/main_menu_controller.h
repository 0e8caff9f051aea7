#pragma once

#include <memory>

#include "engine/scene/scene_singleton.h"
#include "events/menu_events.h"
#include "menu/activities/activity_executor.h"
#include "menu/activities/menu_activities.h"

namespace Corvane {

/// The menu over the hotel: shows what it has to show, one thing after the other, while the player looks around.
class MainMenuController : public engine::SceneSingleton<MainMenuController> {
 public:
  static void Describe(engine::Type<MainMenuController>& type);

  void Show(bool instant);
  void Hide(bool instant, bool dontDisable);
  void BlockInterface(bool blocked);
  bool IsInterfaceBlocked() const { return interfaceBlocker && interfaceBlocker->Active(); }
  /// The menu is there and has nothing to show by itself just now.
  bool IsIdle() const { return Object().Active() && IsThere() && !activityExecutor->IsRunning(); }
  bool IsOnLaunchActivity(const IActivityGenerator& generator) const;

  const IActivityGenerator& ShowDailyBonusActivityGenerator() const { return activities->DailyBonus(); }
  /// What the back key leads to while nothing is open.
  RequirableActivityGenerator& ShowQuitWindowActivityGenerator() { return activities->QuitWindow(); }
  /// What opens the journal when the player asks for it, and when the menu recommends an upgrade.
  ShowJournal& ShowJournalActivityGenerator() { return activities->journal; }
  ShowJournal& RecommendationActivityGenerator() { return activities->recommendation; }
  RequirableActivityGenerator& PlayerReturnProgressActivityGenerator() { return activities->returnProgress; }
  bool PauseActivities = false;  ///< While set, no new activity starts.

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

 private:
  bool IsThere() const;
  void OnShowJournal(const Menu_ShowJournal& event);
  void OnShowReturnProgress(const Menu_ShowReturnProgress& event);
  void OnBlockInterface(const Menu_BlockInterface& event) { BlockInterface(event.Blocked); }
  void OnAskLookingAround(const Menu_AskLookingAround& event);

  bool hidden = false;  ///< Or on its way out, when nothing may begin any more.
  engine::Ref<engine::SceneObject> interfaceBlocker;
  std::unique_ptr<MenuActivities> activities;
  std::unique_ptr<ActivityExecutor> activityExecutor;
};

}  // namespace Corvane
