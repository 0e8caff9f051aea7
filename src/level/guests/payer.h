#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Lies over a guest on the way to pay and at the desk, so that a tap on them is for that, whatever they pass, except
/// for a free suite that somebody waits for. Once they were tapped they only walk past. Likewise it lies over whoever
/// waits at the door, and over all who come during double pay.
class Payer : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<Payer>&) {}
  void OnPointerDown(engine::PointerEvent& event) override;
};

}  // namespace Corvane
