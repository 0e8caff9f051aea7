#include "core/register_types.h"

#include "core/configuration/build_configs_settings.h"
#include "core/configuration/remote_configs_settings.h"

namespace Corvane {

void RegisterCoreTypes(engine::Types& types) {
  types.Add<BuildConfigsSettings>();
  types.Add<RemoteConfigsSettings>();
}

}  // namespace Corvane
