/*
 * Builds one button for each language on offer and marks the one in use. The list is made anew at
 * each activation, so a change in what testers may see shows up the next time. A language change
 * reaches the window as an event that SettingsController fires, and then only the marks are set
 * again.
 */
#include "menu/settings/language_window.h"

#include "configuration/tester.h"
#include "engine/ui/language_switch.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "values/locale_utils.h"

namespace Corvane {

using engine::Localization;

void LanguageWindow::Describe(engine::Type<LanguageWindow>& type) {
  type.Field("langBtnSample", &LanguageWindow::LangBtnSample).Field("content", &LanguageWindow::content);
  Hears(type, &LanguageWindow::OnLangChanged);
}

std::vector<engine::Language> LanguageWindow::Languages() {
  std::vector<engine::Language> languages = Localization::Get().Languages();
  // The list is a copy, so dropping the disabled languages leaves Localization's own list whole.
  if (!TesterView::ShowAllLangs) std::erase_if(languages, [](const auto& language) { return !language.enabled; });
  return languages;
}

void LanguageWindow::OnActivate() {
  // The exchange empties btns first, so MarkCurrent never meets a button of the former list.
  for (const auto& button : std::exchange(btns, {})) button->Object().Destroy();
  for (const engine::Language& language : Languages()) MakeButton(language);
  MarkCurrent();
}

void LanguageWindow::MakeButton(const engine::Language& language) {
  engine::SceneObject& button = LangBtnSample->Copy(content.Get());
  button.SetName(language.name);
  button.Get<engine::LanguageSwitch>()->language = language.name;
  // The text is looked for among inactive children too, as the copy is only switched on below.
  LocaleUtils::SetLocale(button.InChildren<engine::Text>(engine::Inactive::Include), "Langs/" + language.name);
  button.SetActive(true);
  btns.push_back(button.Get<engine::Button>());
}

void LanguageWindow::MarkCurrent() {
  for (const auto& button : btns) {
    const bool current = button->Get<engine::LanguageSwitch>()->language == Localization::Get().Current().name;
    button->interactable = !current;
    button->Object().Find("Check")->SetActive(current);
  }
}

}  // namespace Corvane
