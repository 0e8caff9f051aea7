#pragma once

#include "engine/base/ordered_map.h"
#include "engine/collections/object_pool.h"
#include "engine/draw/camera.h"
#include "engine/scene/scene_singleton.h"
#include "level/staff/servant_role.h"

namespace Corvane {

struct Level_Closing;
struct Level_Complete;

/// The heads-up display of a level: what lies over the hotel while it is played.
class StageUI : public engine::SceneSingleton<StageUI> {
 public:
  static void Describe(engine::Type<StageUI>& type);

  void Show(bool instant);
  /// The display goes to sleep once it is out of sight, unless `dontDisable`.
  void Hide(bool instant, bool dontDisable);

  void onPauseBtnClicked();
  void OnTrashButtonClicked();

  engine::Ref<engine::Camera> UICamera;
  engine::Ref<engine::ObjectPool> hints, timers;
  engine::OrderedMap<ServantRole, engine::Ref<engine::ObjectPool>> bubbles;  ///< Of guests, by who is to serve them.

  void OnDeactivate() override;

 private:
  void OnClosing(const Level_Closing& event);
  void OnLevelComplete(const Level_Complete&) { HideTools(); }
  void HideTools() const;

  std::vector<engine::Ref<engine::SceneObject>> tools;        ///< Of no use in a won level.
  engine::Ref<engine::SceneObject> closingTime, goalReached;  ///< Signs that come and go by themselves.
};

/// Keeps the strip behind the top of the display in the middle.
class StageTopUIGradient : public engine::Component {
 public:
  void OnFrame() override;
};

}  // namespace Corvane
