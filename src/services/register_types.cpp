#include "services/register_types.h"

#include "core/configuration/build_configs_settings.h"

namespace Corvane {

void RegisterServiceTypes(engine::Types& types) { types.Add<BuildConfigsSettings>(); }

}  // namespace Corvane
