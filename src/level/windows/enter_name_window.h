#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// A guest asks for the player's name. Leaving without one is an answer, too: the level's director hears "name-entered"
/// in any case.
class EnterNameWindow : public WindowController {
 public:
  static void Describe(engine::Type<EnterNameWindow>& type);

  void SaveName();

 protected:
  void Init() override;
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  void OnChange(std::string name);
  /// Enter does what the button does.
  void OnWritingEnded(std::string name);

  engine::Ref<engine::InputField> input;
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> buttonLabel;
};

}  // namespace Corvane
