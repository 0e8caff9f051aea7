/*
 * Takes the player's name and passes it to the social controllers. Each change of the text decides
 * whether the button can be used; the button and the Enter key both lead to SaveName, which stores
 * the name and then leaves by the same way as closing the window.
 */
#include "level/windows/enter_name_window.h"

#include "account/login/social_controller.h"
#include "engine/base/text.h"
#include "engine/base/unicode.h"
#include "engine/input/input.h"
#include "level/flow/level_director.h"

namespace Corvane {

void EnterNameWindow::Describe(engine::Type<EnterNameWindow>& type) {
  type.Base<WindowController>()
      .Field("input", &EnterNameWindow::input)
      .Field("button", &EnterNameWindow::button)
      .Field("buttonLabel", &EnterNameWindow::buttonLabel);
}

void EnterNameWindow::Init() {
  WindowController::Init();
  button->click.Add(this, &EnterNameWindow::SaveName);
  input->changed.Add(this, &EnterNameWindow::OnChange);
  input->ended.Add(this, &EnterNameWindow::OnWritingEnded);
  // Called by hand once, so that button and label match before anything is typed.
  OnChange("");
}

void EnterNameWindow::HandleWindowShown() { input->BeginWriting(); }

/// Initials are no name.
static bool IsName(const std::string& text) { return engine::ToUtf16(engine::Without(text, ' ')).size() >= 2; }

void EnterNameWindow::OnChange(std::string name) {
  // Spaces do not count: "A B" has two characters and passes, "A " has one and does not.
  button->interactable = IsName(name);
  buttonLabel->color = buttonLabel->color.WithAlpha(button->interactable ? 1 : 0.5f);
}

void EnterNameWindow::OnWritingEnded(std::string) {
  // Writing can end without Enter, which must not save.
  if (engine::Input::Get().Pressed(engine::Key::Enter)) SaveName();
}

void EnterNameWindow::SaveName() {
  // Checked again, since Enter gets here without the button.
  if (!IsName(input->Value())) return;
  for (ISocialController* login : ISocialController::All()) login->SetPlayerName(input->Value());
  OnHideClick();
}

void EnterNameWindow::OnHideClick() {
  HideWhenShown();
  const LevelDirector* director = LevelDirector::Instance();
  if (engine::BehaviorTree* story = director ? director->Behavior() : nullptr) story->SendEvent("name-entered");
}

}  // namespace Corvane
