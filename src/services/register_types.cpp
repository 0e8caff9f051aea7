/*
 * Adds the windows, buttons and controller of the services to the engine's collection of types.
 */
#include "services/register_types.h"

#include "engine/describe/assets.h"
#include "services/consent/agreement_window.h"
#include "services/consent/policy_window.h"
#include "services/logs/logs_controller.h"
#include "services/notifications/notification_button.h"
#include "services/notifications/notifications_permission_window.h"

namespace Corvane {

// A new type needs its line here and the include of its header above.
void RegisterServicesTypes(engine::Types& types) {
  types.Add<AgreementWindow>();
  types.Add<PolicyWindow>();
  types.Add<RejectPolicyButton>();

  types.Add<LogsController>();

  types.Add<NotificationButton>();
  types.Add<NotificationsPermissionWindow>();
}

}  // namespace Corvane
