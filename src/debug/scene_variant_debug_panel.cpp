/*
 * Offers a button for each scene variant and loads the game scene anew with the one chosen. On
 * activation the panel shows or hides the button group by the cheats setting, then starts a
 * routine that waits, reads the variants from a template and copies the sample button for each. A
 * press goes from the button straight to the selector and the scene loader.
 */
#include "debug/scene_variant_debug_panel.h"

#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "menu/settings/settings_controller.h"
#include "windows/loading/scenes_loading_controller.h"

namespace Corvane {

/// In seconds.
static constexpr float waitAfterMenu = 3;

void SceneVariantButton::Describe(engine::Type<SceneVariantButton>& type) {
  type.Field("label", &SceneVariantButton::label).Call("Choose", &SceneVariantButton::Choose);
}

void SceneVariantButton::Show(const std::string& key, const SceneVariantData& data) {
  variant = data;
  label->SetText(fmt::format("{}\n{}", key, engine::EnumName(data.Variant)));
  Object().SetName(key);
  Object().SetActive(true);
}

void SceneVariantButton::Choose() {
  // Must come before the load, so that the choice is already in place when the scene comes up.
  SceneVariantSelector::SetCurrentSceneData(variant);
  ScenesLoadingController::Instance()->LoadSceneByTemplate("GameScene");
}

void SceneVariantDebugPanel::Describe(engine::Type<SceneVariantDebugPanel>& type) {
  type.Field("locationName", &SceneVariantDebugPanel::locationName)
      .Field("sample", &SceneVariantDebugPanel::sample)
      .Field("buttons", &SceneVariantDebugPanel::buttons)
      .Inject(&SceneVariantDebugPanel::TakeSettings);
  Hears(type, &SceneVariantDebugPanel::OnCheats);
}

void SceneVariantDebugPanel::OnActivate() {
  UpdateButtons();
  // Each copy adds a child to the group, so once the variants are listed a later activation does
  // not list them again.
  if (buttons->Children().size() == 1) Start(ShowVariants());
}

// The selector is only read. Loaded beside the hotel, its scene could be taken for the one that the game waits for.
engine::Routine SceneVariantDebugPanel::ShowVariants() {
  co_await engine::Seconds(waitAfterMenu);
  const auto* scene = engine::Assets::Get().Load<engine::Template>(locationName);
  // Inactive objects are searched too, and a template that cannot be found ends the routine just
  // as a missing selector does.
  const auto* selector = scene ? scene->Root().InChildren<SceneVariantSelector>(engine::Inactive::Include) : nullptr;
  if (!selector) co_return;
  const auto stands = [](const auto& entry) { return engine::Scenes::Get().Find(entry.second.SceneName) != nullptr; };
  // One scene that can be found is enough for every variant to be listed; with none, no button is
  // made.
  if (std::ranges::none_of(selector->Scenes(), stands)) co_return;
  for (const auto& [key, variant] : selector->Scenes())
    sample->Object().Copy(buttons.Get()).Get<SceneVariantButton>()->Show(key, variant);
}

void SceneVariantDebugPanel::UpdateButtons() { buttons->SetActive(settingsController->Cheats()); }

}  // namespace Corvane
