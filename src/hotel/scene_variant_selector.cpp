#include "hotel/scene_variant_selector.h"

#include "engine/base/log.h"
#include "platform/firebase.h"

namespace Corvane {

using engine::Log;

static ABTestManager::ABtestVariant currentVariant = ABTestManager::ABtestVariant::Main;
static bool isABTestActive = false;

bool ABTestManager::IsABTestActive() { return isABTestActive; }
ABTestManager::ABtestVariant ABTestManager::CurrentVariant() { return currentVariant; }
void ABTestManager::SetVariant(ABtestVariant variant) {
  currentVariant = variant;
  isABTestActive = true;
}

std::optional<SceneVariantData> SceneVariantSelector::currentSceneData;

void SceneVariantData::Describe(engine::Type<SceneVariantData>& type) {
  type.Field("scene", &SceneVariantData::SceneName).Field("variant", &SceneVariantData::Variant);
}

void SceneVariantSelector::Describe(engine::Type<SceneVariantSelector>& type) {
  type.Field("scenes", &SceneVariantSelector::scenes);
}

void SceneVariantSelector::OnCreate() {
  if (scenes.Empty()) return;
  FirebaseRemoteConfig::Get().SetDefaults({{VisualVariantKey, scenes.begin()->first}}, [self = engine::Ref(this)] {
    if (!self) return;
    self->defaultIsSet = true;
    if (self->onDefaultSet) std::exchange(self->onDefaultSet, {})();
  });
}

void SceneVariantSelector::GetLocationName(std::function<void()> onLoaded) {
  if (defaultIsSet) return Fetch(std::move(onLoaded));
  onDefaultSet = [self = engine::Ref(this), onLoaded = std::move(onLoaded)] { self->Fetch(onLoaded); };
}

void SceneVariantSelector::Fetch(std::function<void()> completion) {
  FirebaseRemoteConfig::Get().Fetch([self = engine::Ref(this), completion = std::move(completion)](bool success) {
    if (success) {
      Log::Info("Completed.");
      FirebaseRemoteConfig::Get().Activate();
    } else {
      Log::Error("Faild");
    }
    // An answer that comes after the choice was made changes nothing any more.
    if (self && !currentSceneData) self->UpdateProperties();
    completion();
  });
}

void SceneVariantSelector::UpdateProperties() {
  std::string value = FirebaseRemoteConfig::Get().GetString(VisualVariantKey);
  if (const SceneVariantData* found = scenes.Find(value))
    currentSceneData = *found;
  else
    Log::Error("Not found scene variant with key {}", value);
}

const std::optional<SceneVariantData>& SceneVariantSelector::ForceGetSceneName(bool updateProperties) {
  if (updateProperties) UpdateProperties();
  return currentSceneData;
}

SceneVariantData SceneVariantSelector::Matching(const SceneVariantData& choice) const {
  for (const auto& [key, data] : scenes)
    if (data == choice) return data;
  for (ABTestManager::ABtestVariant wanted : {choice.Variant, ABTestManager::ABtestVariant::Main})
    for (const auto& [key, data] : scenes)
      if (data.Variant == wanted) return data;
  return scenes.Empty() ? SceneVariantData{} : scenes.begin()->second;
}

}  // namespace Corvane
