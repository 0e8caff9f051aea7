#pragma once

#include "configuration/build_configs_settings.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Tells of a new version and leads to it.
class NewUpdateWindow : public WindowController {
 public:
  static void Describe(engine::Type<NewUpdateWindow>& type) {
    type.Base<WindowController>().Call("OnClick", &NewUpdateWindow::OnClick);
  }

 private:
  void OnClick() {
    BuildConfigsSettings::OpenStore();
    HideWhenShown();
  }
};

}  // namespace Corvane
