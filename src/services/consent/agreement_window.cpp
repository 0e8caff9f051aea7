/*
 * Runs the consent window and the button that withdraws consent. Show stores an action and makes
 * the window visible; accepting runs that action once and then tells GDPR. While the action is
 * stored, the player has not answered, and Escape quits the game.
 */
#include "services/consent/agreement_window.h"

#include "engine/animation/clip_player.h"
#include "engine/input/input.h"
#include "engine/system/application.h"
#include "services/consent/gdpr.h"

namespace Corvane {

void AgreementWindow::Describe(engine::Type<AgreementWindow>& type) {
  // Scenes refer to these by the quoted names, so they must stay the same when a member is
  // renamed.
  type.Field("okButton", &AgreementWindow::okButton)
      .Field("text", &AgreementWindow::text)
      .Call("OnTermButtonClick", &AgreementWindow::OnTermButtonClick)
      .Call("OnPrivacyButton", &AgreementWindow::OnPrivacyButton);
}

void AgreementWindow::Show(std::function<void()> action) {
  act = std::move(action);
  Object().SetActive(true);
}

void AgreementWindow::Hide() {
  auto* player = Get<engine::ClipPlayer>();
  if (player && player->Find("leave"))
    player->Play("leave");
  else
    Object().SetActive(false);
}

void AgreementWindow::OnStart() {
  // Drops handlers added earlier, so one click cannot accept twice.
  okButton->click.Clear();
  okButton->click.Add(this, &AgreementWindow::Accept);
}

void AgreementWindow::Accept() {
  // Emptied before it runs: a second click finds nothing to do, and Escape no longer quits.
  const auto goOn = std::exchange(act, nullptr);
  if (!goOn) return;
  goOn();
  GDPR::AcceptPolicy();
}

void AgreementWindow::OnFrame() {
  if (act && engine::Input::Get().Held(engine::Key::Escape)) engine::Application::Get().Quit();
}

void AgreementWindow::OnPointerClick(engine::PointerEvent& event) {
  // There is no address when the window has no text or the click misses its links.
  const std::string* address = text ? text->LinkAt(event.position) : nullptr;
  if (address) engine::Application::Get().OpenAddress(*address);
}

void AgreementWindow::OnTermButtonClick() { GDPR::OpenTerms(); }
void AgreementWindow::OnPrivacyButton() { GDPR::OpenPrivacy(); }

void RejectPolicyButton::OnCreate() {
  if (auto* button = Get<engine::Button>()) button->click.Add(this, &RejectPolicyButton::Reject);
}
void RejectPolicyButton::OnDestroy() {
  if (auto* button = Get<engine::Button>()) button->click.Clear();
}
void RejectPolicyButton::Reject() { GDPR::RejectPolicy(); }

}  // namespace Corvane
