#include "services/register_types.h"

#include "services/consent/policy_window.h"

namespace Corvane {

void RegisterServiceTypes(engine::Types& types) { types.Add<PolicyWindow>(); }

}  // namespace Corvane
