/*
 * Adds the build settings, the feature decision and the remote configuration settings to the type
 * registry that the caller passes in.
 */
#include "configuration/register_types.h"

#include "configuration/build_configs_settings.h"
#include "configuration/feature_decision.h"
#include "configuration/remote_configs_settings.h"
#include "engine/describe/assets.h"

namespace Corvane {

void RegisterConfigurationTypes(engine::Types& types) {
  types.Add<BuildConfigsSettings>();
  types.Add<DecisionFeatureUnlocked>();
  types.Add<RemoteConfigsSettings>();
}

}  // namespace Corvane
