#include "services/register_types.h"

#include "platform/product.h"
#include "services/consent/policy_window.h"
#include "services/logs/logs_controller.h"
#include "services/notifications/notification_button.h"
#include "services/notifications/notifications_permission_window.h"

namespace Corvane {

void RegisterServiceTypes(engine::Types& types) {
  types.Add<LogsController>();
  types.Add<NotificationButton>();
  types.Add<NotificationsPermissionWindow>();
  types.Add<PolicyWindow>();
  types.Add<ProductCatalogue>();
}

}  // namespace Corvane
