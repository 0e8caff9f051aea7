#pragma once

#include "engine/describe/operation.h"
#include "engine/input/pointer.h"

namespace Corvane {

/// Lets content hear of a press before it has become a click, and of the pointer's leaving.
class ButtonPointer : public engine::Component, public engine::PointerDownHandler, public engine::PointerExitHandler {
 public:
  static void Describe(engine::Type<ButtonPointer>& type) {
    type.Field("onPointerDown", &ButtonPointer::onPointerDown).Field("onPointerExit", &ButtonPointer::onPointerExit);
  }

  void OnPointerDown(engine::PointerEvent&) override { onPointerDown.Invoke(Object()); }
  void OnPointerExit(engine::PointerEvent&) override { onPointerExit.Invoke(Object()); }

 private:
  engine::Signal<> onPointerDown, onPointerExit;
};

}  // namespace Corvane
