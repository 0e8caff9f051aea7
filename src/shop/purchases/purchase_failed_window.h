#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Says that the store has not sold what the player wanted.
class PurchaseFailedWindow : public WindowController {
 public:
  static void Describe(engine::Type<PurchaseFailedWindow>& type) { type.Base<WindowController>(); }
};

}  // namespace Corvane
