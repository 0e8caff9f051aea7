#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Interactable;

/// The number of a task. A tap on it takes the task back, as its cross says while that is possible.
class TaskMarker : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<TaskMarker>& type) { type.Field("cross", &TaskMarker::cross); }

  void Show(Interactable* numbered);
  void OnPointerDown(engine::PointerEvent& event) override;

  engine::Ref<Interactable> task;

 private:
  engine::Ref<engine::SceneObject> cross;
};

}  // namespace Corvane
