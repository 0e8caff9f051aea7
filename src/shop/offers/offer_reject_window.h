#pragma once

#include <functional>

#include "windows/window_controller.h"

namespace Corvane {

/// Asks whether an offer that does not come again may really go.
class OfferRejectWindow : public WindowController {
 public:
  static void Describe(engine::Type<OfferRejectWindow>& type) {
    type.Base<WindowController>().Call("Confirm", &OfferRejectWindow::Confirm);
  }

  void Show(std::function<void()> letGo) {
    act = std::move(letGo);
    WindowController::Show();
  }

 private:
  void Confirm() {
    HideWhenShown();
    if (const auto confirmed = std::exchange(act, {})) confirmed();
  }

  std::function<void()> act;
};

}  // namespace Corvane
