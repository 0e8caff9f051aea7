#pragma once

#include <vector>

#include "engine/text/localization.h"
#include "engine/ui/button.h"

namespace Corvane {

struct Settings_LanguageChange;

/// Lists the languages, each by its own name; a tap changes the whole game at once.
class LanguageWindow : public engine::Component {
 public:
  static void Describe(engine::Type<LanguageWindow>& type);

  /// Those that the player may choose, which are more for testers who want that.
  static std::vector<engine::Language> Languages();

  void OnActivate() override;

 private:
  void MakeButton(const engine::Language& language);
  void OnLangChanged(const Settings_LanguageChange&) { MarkCurrent(); }
  /// The current language has a check-mark, and cannot be chosen again.
  void MarkCurrent();

  engine::Ref<engine::SceneObject> LangBtnSample, content;
  std::vector<engine::Ref<engine::Button>> btns;
};

}  // namespace Corvane
