#pragma once

#include "engine/ui/button.h"
#include "menu/chooser/hotel_chooser_window.h"
#include "windows/window_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

/// Tells that a hotel is still being built, and shows the others.
class WIPWindow : public WindowController {
 public:
  static void Describe(engine::Type<WIPWindow>& type) {
    type.Base<WindowController>().Field("okButton", &WIPWindow::okButton);
  }

 protected:
  void Init() override {
    WindowController::Init();
    okButton->click.Add(this, &WIPWindow::OpenSelector);
  }

 private:
  void OpenSelector() {
    HideWhenShown();
    WindowManager::ShowWindow<HotelChooserWindow>();
  }

  engine::Ref<engine::Button> okButton;
};

}  // namespace Corvane
