/*
 * Wires the three buttons of the consent window to GDPR and closes the game while the back key is
 * held. Accepting stores the decision through GDPR first and then loads the EntryPoint scene
 * alone.
 */
#include "services/consent/policy_window.h"

#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "services/consent/gdpr.h"

namespace Corvane {

void PolicyWindow::Describe(engine::Type<PolicyWindow>& type) {
  type.Field("termsButton", &PolicyWindow::TermsButton)
      .Field("privacyButton", &PolicyWindow::PrivacyButton)
      .Field("okButton", &PolicyWindow::OkButton);
}

void PolicyWindow::OnStart() {
  // Emptied first, so a click runs just the handler added below.
  for (const auto& button : {TermsButton, PrivacyButton, OkButton}) button->click.Clear();
  TermsButton->click.Add(this, &PolicyWindow::OpenTerms);
  PrivacyButton->click.Add(this, &PolicyWindow::OpenPrivacy);
  OkButton->click.Add(this, &PolicyWindow::Accept);
}

void PolicyWindow::OnFrame() {
  if (engine::Input::Get().Held(engine::Key::Escape)) engine::Application::Get().Quit();
}

void PolicyWindow::OpenTerms() { GDPR::OpenTerms(); }

void PolicyWindow::OpenPrivacy() { GDPR::OpenPrivacy(); }

void PolicyWindow::Accept() {
  // Keeps a second tap from accepting again while the scene changes.
  OkButton->interactable = false;
  GDPR::AcceptPolicy();
  engine::Scenes::Get().LoadAlone("EntryPoint");
}

}  // namespace Corvane
