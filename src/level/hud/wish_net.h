#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Lies over the hotel while guests have their wish at a tap. Most of them run, so a tap beside one counts, too.
class WishNet final : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<WishNet>&) {}

  void OnPointerDown(engine::PointerEvent& event) override;
};

}  // namespace Corvane
