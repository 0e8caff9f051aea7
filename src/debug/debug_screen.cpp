/*
 * Puts the testers' screen into the scene for cheaters and switches between its tabs. DebugScreen
 * chooses the first tab when created, then shows one of two sets of buttons, in the menu or in a
 * level, whenever cheats or the state of the level change.
 */
#include "debug/debug_screen.h"

#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "level/flow/level_controller.h"
#include "menu/settings/settings_controller.h"

namespace Corvane {

void DebugScreenLoader::Describe(engine::Type<DebugScreenLoader>& type) {
  type.Field("screen", &DebugScreenLoader::screen);
}

void DebugScreenLoader::OnCreate() {
  if (!GeneralConfigs::IsCheater()) return;
  // If the template cannot be loaded, the scene simply stays without the screen.
  if (const auto* source = engine::Assets::Get().Load<engine::Template>(screen)) source->Copy(&Object());
}

void DebugScreen::Tab::Describe(engine::Type<Tab>& type) {
  type.Field("panel", &Tab::panel).Field("button", &Tab::button);
}

void DebugScreen::Tab::SetEnabled(bool value) const {
  if (value) button->ToLast();
  button->SetLocalScale(value ? ChosenScale : 1);
  panel->SetActive(value);
}

void DebugScreen::Describe(engine::Type<DebugScreen>& type) {
  type.Field("tabs", &DebugScreen::tabs)
      .Field("panelsRootObject", &DebugScreen::panelsRootObject)
      .Field("showPanelButtonMenu", &DebugScreen::showPanelButtonMenu)
      .Field("levelObjectsRoot", &DebugScreen::levelObjectsRoot)
      .Call("ShowPanels", &DebugScreen::ShowPanels)
      .Call("HidePanels", &DebugScreen::HidePanels)
      .Call("ChooseTab", &DebugScreen::ChooseTab)
      .Inject(&DebugScreen::TakeSettings);
  // All four events end in UpdateButtons, which works out the whole state anew.
  Hears(type, &DebugScreen::OnCheats, &DebugScreen::OnLevelPrepare, &DebugScreen::OnLevelStarted,
        &DebugScreen::OnLevelEnd);
}

void DebugScreen::OnCreate() {
  SceneSingleton::OnCreate();
  // From here on IsOpen can answer without looking for the screen.
  panels = panelsRootObject;
  HidePanels();
  // The scene may have been saved with any of the tabs open, so all are closed before one is
  // chosen.
  for (const Tab& tab : tabs) tab.SetEnabled(false);
  ChooseTab(0);
  UpdateButtons();
}

void DebugScreen::ChooseTab(int index) {
  // Closing comes before opening, so that choosing the open tab again leaves it open. An index
  // outside the list throws.
  tabs.at(size_t(chosen)).SetEnabled(false);
  tabs.at(size_t(index)).SetEnabled(true);
  chosen = index;
}

void DebugScreen::UpdateButtons() {
  const bool playing = LevelController::Playing(), cheats = settingsController->Cheats();
  showPanelButtonMenu->SetActive(cheats && !playing);
  levelObjectsRoot->SetActive(cheats && playing);
}

}  // namespace Corvane
