/*
 * Fills the settings window and passes its buttons on to the language window and the legal pages.
 * What can change between visits, the language and the user id, is refreshed at each activation,
 * while the cheat toggle is set up once at the start. SettingsController arrives through Init,
 * which has to run before OnStart uses it.
 */
#include "menu/settings/settings_window.h"

#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "engine/system/application.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "menu/settings/language_window.h"
#include "services/consent/gdpr.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void SettingsWindow::Describe(engine::Type<SettingsWindow>& type) {
  type.Field("cheatEnabler", &SettingsWindow::cheatEnabler)
      .Field("langBtn", &SettingsWindow::langBtn)
      .Field("langCode", &SettingsWindow::langCode)
      .Field("userIdLabel", &SettingsWindow::userIdLabel)
      .Call("OnLangClick", &SettingsWindow::OnLangClick)
      .Call("OnTermsClick", &SettingsWindow::OnTermsClick)
      .Call("OnPrivacyClick", &SettingsWindow::OnPrivacyClick)
      .Inject(&SettingsWindow::Init);
  Hears(type, &SettingsWindow::LangChanged);
}

void SettingsWindow::OnActivate() {
  // With a single language there is nothing to choose, so the button goes.
  langBtn->Object().SetActive(LanguageWindow::Languages().size() > 1);
  ShowLanguage();
  ShowUserId();
}

void SettingsWindow::OnStart() {
  const bool tester = GeneralConfigs::IsCheater();
  cheatEnabler->Object().Parent()->SetActive(tester);
  cheatEnabler->changed.Add(this, &SettingsWindow::CheatsToggle);
  // Whoever is no tester loses cheats that were left on, before the toggle takes its state from
  // the controller.
  if (!tester) settingsController->SetCheats(false);
  // Set without notice, or showing the state would itself call CheatsToggle.
  cheatEnabler->SetOn(settingsController->Cheats(), engine::Notify::No);
}

void SettingsWindow::ShowLanguage() {
  const engine::Language& language = engine::Localization::Get().Current();
  // A language without a code shows the start of its name: "English" gives "En".
  langCode->SetText(language.code.empty() ? language.name.substr(0, 2) : language.code);
}

void SettingsWindow::ShowUserId() {
  userIdLabel->Object().SetActive(GDPR::IsUserIdValid());
  // The parameter is set before the label gets its term, whose text takes the id from this object.
  Object().GetOrAdd<engine::TermParameters>().Set("USER ID", std::to_string(GDPR::UserId()));
  LocaleUtils::SetLocale(userIdLabel.Get(), "Windows/Settings/UserId", &Object());
}

void SettingsWindow::CheatsToggle(bool on) {
  engine::Log::Info("Device ID: {}", engine::Application::Get().DeviceId());
  // Asked again at each change, so the toggle alone cannot give cheats to anyone else.
  settingsController->SetCheats(on && GeneralConfigs::IsCheater());
}

void SettingsWindow::OnLangClick() { WindowManager::ShowWindow<LanguageWindow>(); }
void SettingsWindow::OnTermsClick() { GDPR::OpenTerms(); }
void SettingsWindow::OnPrivacyClick() { GDPR::OpenPrivacy(); }

}  // namespace Corvane
