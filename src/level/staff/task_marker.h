#pragma once

#include "engine/scene/component.h"

namespace Corvane {

class Interactable;

/// Belongs to what the player has asked for, and is seen where that is a wish that will be granted, or a fire to light.
/// All else answers a tap by moving.
class TaskMarker : public engine::Component {
 public:
  static void Describe(engine::Type<TaskMarker>& type) { type.Field("look", &TaskMarker::look); }

  /// Null while it belongs to nothing.
  void Show(Interactable* value);
  void OnFrame() override { Show(task.Get()); }

 private:
  engine::Ref<Interactable> task;
  engine::Ref<engine::SceneObject> look;
};

}  // namespace Corvane
