#include "services/register_types.h"

#include "platform/product.h"
#include "services/consent/policy_window.h"
#include "services/logs/logs_controller.h"

namespace Corvane {

void RegisterServiceTypes(engine::Types& types) {
  types.Add<LogsController>();
  types.Add<PolicyWindow>();
  types.Add<ProductCatalogue>();
}

}  // namespace Corvane
