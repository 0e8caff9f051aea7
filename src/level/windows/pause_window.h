#pragma once

#include "engine/scene/component.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "menu/settings/settings_controller.h"

namespace Corvane {

/// Opens in the middle of a level, which stands still meanwhile.
class PauseWindow : public engine::Component {
 public:
  static void Describe(engine::Type<PauseWindow>& type);
  void Init(SettingsController& settings) { settingsController = &settings; }

  void ReturnToMenu();

  void OnActivate() override;
  void OnStart() override;

 private:
  void CheatsToggle(bool on);

  SettingsController* settingsController = nullptr;
  engine::Ref<engine::Toggle> cheatEnabler;  ///< Only testers can switch it on.
  engine::Ref<engine::Text> title;
  engine::Ref<engine::SceneObject> quitButtonRoot;
};

}  // namespace Corvane
