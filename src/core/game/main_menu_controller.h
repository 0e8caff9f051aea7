#pragma once

#include <memory>
#include <vector>

#include "core/start/scene_singleton.h"
#include "menus/activities/activity_executor.h"

namespace Corvane {

/// The menu over the hotel: shows what it has to show, one thing after the other, while the player looks around.
class MainMenuController : public SceneSingleton<MainMenuController> {
 public:
  static void Describe(engine::Type<MainMenuController>& type);

  void Show(bool instant);
  void Hide(bool instant, bool dontDisable);
  void BlockInterface(bool blocked);
  bool IsInterfaceBlocked() const { return interfaceBlocker && interfaceBlocker->Active(); }
  bool IsOnLaunchActivity(const IActivityGenerator& generator) const;

  /// What the back key leads to while nothing is open.
  RequirableActivityGenerator& ShowQuitWindowActivityGenerator() { return *showQuitWindow; }
  bool PauseActivities = false;  ///< While set, no new activity starts.

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

 private:
  bool hidden = false;  ///< Or on its way out, when nothing may begin any more.
  engine::Ref<engine::SceneObject> interfaceBlocker;
  std::unique_ptr<RequirableActivityGenerator> showQuitWindow, startActivities;
  std::unique_ptr<IActivityGenerator> showUpgrades;
  std::vector<IActivityGenerator*> activityGenerators;  ///< Those in front are asked first.
  std::unique_ptr<ActivityExecutor> activityExecutor;
};

}  // namespace Corvane
