/*
 * Answers whether a feature is open from the configuration's locks; the base class then applies
 * the inversion.
 */
#include "configuration/feature_decision.h"

#include "configuration/confs_controller.h"

namespace Corvane {

void ScriptableDecision::Describe(engine::Type<ScriptableDecision>& type) {
  type.Field("invertResult", &ScriptableDecision::invertResult);
}

void DecisionFeatureUnlocked::Describe(engine::Type<DecisionFeatureUnlocked>& type) {
  type.Base<ScriptableDecision>().Field("featureName", &DecisionFeatureUnlocked::featureName);
}

bool DecisionFeatureUnlocked::IsTrueInternal() const {
  const ConfsController* confs = ConfsController::Instance();
  // Without a configuration this is false, which `invertResult` still turns into true.
  return confs && !confs->IsLocked(featureName);
}

}  // namespace Corvane
