#pragma once

#include <vector>

#include "engine/scene/scene_singleton.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"

namespace Corvane {

class SettingsController;
struct Cheats_ON;
struct Level_End;
struct Level_Prepare;
struct Level_Started;

/// Puts something that is for testers into the scene, and nothing where somebody else plays.
class DebugScreenLoader : public engine::Component {
 public:
  static void Describe(engine::Type<DebugScreenLoader>& type);
  void OnCreate() override;

 private:
  std::string screen;
};

/// Holds the testers' panels, one behind each tab. The buttons that open it are there while cheats are on.
class DebugScreen : public engine::SceneSingleton<DebugScreen> {
 public:
  static void Describe(engine::Type<DebugScreen>& type);
  void TakeSettings(SettingsController& settings) { settingsController = &settings; }

  /// Whether the panels lie open; the bot rests then.
  static bool IsOpen() { return panels && panels->ActiveSelf(); }
  void ShowPanels() { panelsRootObject->SetActive(true); }
  void HidePanels() { panelsRootObject->SetActive(false); }
  void ChooseTab(int index);

  void OnCreate() override;

 private:
  struct Tab {
    static void Describe(engine::Type<Tab>& type);
    static constexpr float ChosenScale = 1.2f;
    void SetEnabled(bool value) const;

    engine::Ref<engine::SceneObject> panel, button;
  };

  void UpdateButtons();
  void OnCheats(const Cheats_ON&) { UpdateButtons(); }
  void OnLevelPrepare(const Level_Prepare&) { UpdateButtons(); }
  void OnLevelStarted(const Level_Started&) { UpdateButtons(); }
  void OnLevelEnd(const Level_End&) { UpdateButtons(); }

  /// The panels, if there are any: most players have none, and the bot asks in each frame.
  static inline engine::Ref<engine::SceneObject> panels;

  SettingsController* settingsController = nullptr;
  std::vector<Tab> tabs;
  int chosen = 0;
  engine::Ref<engine::SceneObject> panelsRootObject;
  engine::Ref<engine::SceneObject> showPanelButtonMenu;
  engine::Ref<engine::SceneObject> levelObjectsRoot;  ///< What testers have at hand while they play.
};

}  // namespace Corvane
