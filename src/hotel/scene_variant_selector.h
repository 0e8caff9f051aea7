#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Which of the looks that are being compared this player gets.
namespace ABTestManager {
enum class ABtestVariant { Main, Variant_B, Variant_C };
bool IsABTestActive();
ABtestVariant CurrentVariant();
void SetVariant(ABtestVariant variant);
}  // namespace ABTestManager

struct SceneVariantData {
  static void Describe(engine::Type<SceneVariantData>& type);
  std::string SceneName;
  ABTestManager::ABtestVariant Variant = ABTestManager::ABtestVariant::Main;
  bool operator==(const SceneVariantData&) const = default;
};

/// Stands in a location's selector scene and knows its variants by the values of the remote configuration. The choice
/// is made once and holds for the whole run, also in the locations that follow.
class SceneVariantSelector : public engine::Component {
 public:
  static constexpr const char* VisualVariantKey = "visual_variant";

  static void Describe(engine::Type<SceneVariantSelector>& type);

  /// Asks for fresh values first; `onLoaded` hears of the end, whatever came of it.
  void GetLocationName(std::function<void()> onLoaded);
  /// By the values that are in force now.
  const std::optional<SceneVariantData>& ForceGetSceneName(bool updateProperties);
  /// The choice itself where it is one of this location's, else the first scene of the same variant, else the main one.
  SceneVariantData Matching(const SceneVariantData& choice) const;
  const engine::OrderedMap<std::string, SceneVariantData>& Scenes() const { return scenes; }

  static const std::optional<SceneVariantData>& CurrentSceneData() { return currentSceneData; }
  static void SetCurrentSceneData(std::optional<SceneVariantData> data) { currentSceneData = std::move(data); }

  void OnCreate() override;

 private:
  void Fetch(std::function<void()> completion);
  void UpdateProperties();

  static std::optional<SceneVariantData> currentSceneData;
  engine::OrderedMap<std::string, SceneVariantData> scenes;
  bool defaultIsSet = false;
  std::function<void()> onDefaultSet;
};

}  // namespace Corvane
