#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "menu/settings/settings_controller.h"

namespace Corvane {

struct Settings_LanguageChange;

/// What the player may choose: sound, language, and for testers the cheats. The sound switches work by themselves.
class SettingsWindow : public engine::Component {
 public:
  static void Describe(engine::Type<SettingsWindow>& type);
  void Init(SettingsController& settings) { settingsController = &settings; }

  void OnActivate() override;
  void OnStart() override;

 private:
  void OnLangClick();
  void OnTermsClick();
  void OnPrivacyClick();
  void LangChanged(const Settings_LanguageChange&) { ShowLanguage(); }
  void ShowLanguage();
  void ShowUserId();
  void CheatsToggle(bool on);

  SettingsController* settingsController = nullptr;
  engine::Ref<engine::Toggle> cheatEnabler;  ///< Only testers can switch it on.
  engine::Ref<engine::Button> langBtn;
  engine::Ref<engine::Text> langCode, userIdLabel;
};

}  // namespace Corvane
