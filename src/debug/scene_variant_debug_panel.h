#pragma once

#include "engine/time/routine.h"
#include "engine/ui/text.h"
#include "events/system_events.h"
#include "hotel/scene_variant_selector.h"

namespace Corvane {

class SettingsController;

/// Loads the hotel anew with one of its looks, which then stays for the whole run.
class SceneVariantButton : public engine::Component {
 public:
  static void Describe(engine::Type<SceneVariantButton>& type);
  void Show(const std::string& key, const SceneVariantData& data);
  void Choose();

 private:
  SceneVariantData variant;
  engine::Ref<engine::Text> label;
};

/// Offers testers the looks of the hotel that they are in, some seconds after the menu has come.
class SceneVariantDebugPanel : public engine::Component {
 public:
  static void Describe(engine::Type<SceneVariantDebugPanel>& type);
  void TakeSettings(SettingsController& settings) { settingsController = &settings; }

  void OnActivate() override;

 private:
  engine::Routine ShowVariants();
  void OnCheats(const Cheats_ON&) { UpdateButtons(); }
  void UpdateButtons();

  SettingsController* settingsController = nullptr;
  std::string locationName;  ///< The scene that knows the looks.
  engine::Ref<SceneVariantButton> sample;
  engine::Ref<engine::SceneObject> buttons;
};

}  // namespace Corvane
