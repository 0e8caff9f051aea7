#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Interactable;

/// The number of a task. A tap on it takes the task back.
class TaskMarker : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<TaskMarker>& type);

  void OnLateFrame() override;
  void OnPointerDown(engine::PointerEvent& event) override;

  engine::Ref<Interactable> task;

 private:
  engine::Ref<engine::SceneObject> number;
  engine::Ref<engine::SceneObject> further;  ///< Has a bubble for the second number of the task, and so on.
};

}  // namespace Corvane
