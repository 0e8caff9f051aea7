#pragma once

#include <functional>
#include <string>

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

struct Social_AppleLogout;

/// A save is only given up by somebody who has written down a number first.
class ConfirmConflictWindow : public WindowController {
 public:
  static void Describe(engine::Type<ConfirmConflictWindow>& type);

  void Show(std::function<void()> action);

 protected:
  void Init() override;
  void HandleWindowShown() override { input->BeginWriting(); }

 private:
  void OnLogout(const Social_AppleLogout&) { Hide(true); }
  void OnInput(std::string written);
  void OnWritingEnded(std::string written);
  void Confirm();

  engine::Ref<engine::InputField> input;
  engine::Ref<engine::Button> confirmBtn;
  engine::Ref<engine::Text> title, text;
  std::string code;
  std::function<void()> callback;
};

}  // namespace Corvane
