#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Interactable;

/// The number of a task, or a tick where there is nothing to put in order. A tap on it takes the task back.
class TaskMarker : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<TaskMarker>& type);

  void ShowTick(bool value) const;

  void OnLateFrame() override;
  void OnPointerDown(engine::PointerEvent& event) override;

  engine::Ref<Interactable> task;

 private:
  engine::Ref<engine::SceneObject> number, tick;
};

}  // namespace Corvane
