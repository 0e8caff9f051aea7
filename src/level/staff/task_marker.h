#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Interactable;

/// Hangs over what the player has asked for. A tap on it takes that back.
class TaskMarker : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<TaskMarker>& type);

  /// Asked for so many times. Null while it hangs over nothing.
  void Show(Interactable* value, int times);
  const Interactable* Task() const { return task.Get(); }

  void OnPointerDown(engine::PointerEvent& event) override;

 private:
  engine::Ref<Interactable> task;
  engine::Ref<engine::SceneObject> further;  ///< Has a child for the second time, and so on.
};

}  // namespace Corvane
