/*
 * Asks the player to copy a random number before an action is carried out. Show draws the number,
 * puts it into the texts and keeps the action; each change of the field then decides whether the
 * button can be pressed, and Confirm compares once more before it runs the action.
 */
#include "account/cloud_saves/confirm_conflict_window.h"

#include "engine/base/random.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "values/locale_utils.h"

namespace Corvane {

void ConfirmConflictWindow::Describe(engine::Type<ConfirmConflictWindow>& type) {
  type.Base<WindowController>()
      .Field("input", &ConfirmConflictWindow::input)
      .Field("confirmBtn", &ConfirmConflictWindow::confirmBtn)
      .Field("title", &ConfirmConflictWindow::title)
      .Field("text", &ConfirmConflictWindow::text);
  Hears(type, &ConfirmConflictWindow::OnLogout);
}

void ConfirmConflictWindow::Init() {
  WindowController::Init();
  input->changed.Add(this, &ConfirmConflictWindow::OnInput);
  input->ended.Add(this, &ConfirmConflictWindow::OnWritingEnded);
  confirmBtn->click.Add(this, &ConfirmConflictWindow::Confirm);
}

void ConfirmConflictWindow::Show(std::function<void()> action) {
  callback = std::move(action);
  // Drawn anew at each showing, so a number from an earlier one no longer counts.
  code = std::to_string(engine::Random::Get().Range(10'000, 100'000));
  Object().GetOrAdd<engine::TermParameters>().Set("CODE", code);
  LocaleUtils::SetLocale(title.Get(), "Windows/ConfirmConflict/Title", &Object());
  LocaleUtils::SetLocale(text.Get(), "Windows/ConfirmConflict/Body", &Object());
  input->SetValue("");
  confirmBtn->interactable = false;
  WindowController::Show();
}

// The texts must be equal: for 48213, "4821" keeps the button off.
void ConfirmConflictWindow::OnInput(std::string written) { confirmBtn->interactable = written == code; }

void ConfirmConflictWindow::OnWritingEnded(std::string) {
  // The second of two quick taps still comes while the window moves in.
  if (State() == WindowState::Appear) input->BeginWriting();
}

void ConfirmConflictWindow::Confirm() {
  confirmBtn->interactable = false;
  // After a mismatch the button stays off until OnInput finds the number written.
  if (input->Value() != code) return;
  HideWhenShown();
  callback();
}

}  // namespace Corvane
