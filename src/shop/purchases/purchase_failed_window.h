#pragma once

#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Says why the player has not got what they wanted to buy.
class PurchaseFailedWindow : public WindowController {
 public:
  static void Describe(engine::Type<PurchaseFailedWindow>& type) {
    type.Base<WindowController>().Field("words", &PurchaseFailedWindow::words);
  }

  void Say(const std::string& term) {
    words->SetTerm(term);
    Show();
  }

 private:
  engine::Ref<engine::Text> words;
};

}  // namespace Corvane
