/*
 * Registers a factory for each facade of the SDK, choosing the Android form where facade and
 * implementation are separate types. InstallOrvis passes on functions and not objects, so when a
 * facade is built is up to the container.
 */
#include "services/orvis/install_orvis.h"

#include "services/orvis/authentication/orvis_authentication_networks.h"
#include "services/orvis/notifications/orvis_notification_center_android.h"
#include "services/orvis/notifications/orvis_notification_manager_android.h"
#include "services/orvis/orvis_apps_flyer.h"
#include "services/orvis/orvis_device_android.h"
#include "services/orvis/orvis_gdpr_android.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_metrics.h"
#include "services/orvis/orvis_service_android.h"
#include "services/orvis/orvis_users.h"
#include "services/orvis/orvis_vantrell.h"

namespace Corvane {

using namespace Orvis;

// Facade is the type that is asked for, Form the one that is built without arguments. With one
// type given, both are the same: Bind<OrvisAppsFlyer> builds an OrvisAppsFlyer.
template <class Facade, class Form = Facade>
static void Bind(engine::Services& services) {
  services.Bind<Facade>([] { return std::make_shared<Form>(); });
}

void InstallOrvis(engine::Services& services) {
  Bind<OrvisAppsFlyer>(services);
  Bind<OrvisAuthenticationAmazon>(services);
  Bind<OrvisAuthenticationAppleGameCenter>(services);
  Bind<OrvisAuthenticationFacebook>(services);
  Bind<OrvisAuthenticationGoogleGames>(services);
  Bind<OrvisAuthenticationPlaydeck>(services);
  Bind<OrvisAuthenticationSignInWithApple>(services);
  Bind<OrvisAuthenticationVKontakte>(services);
  // From here on the key is the base type: who asks for OrvisDevice gets an OrvisDeviceAndroid,
  // and the Android type itself is not registered.
  Bind<OrvisDevice, OrvisDeviceAndroid>(services);
  Bind<OrvisGDPR, OrvisGDPRAndroid>(services);
  Bind<OrvisLog, OrvisLogAndroid>(services);
  Bind<OrvisMetrics, OrvisMetricsAndroid>(services);
  Bind<OrvisNotificationCenter, OrvisNotificationCenterAndroid>(services);
  Bind<OrvisNotificationManager, OrvisNotificationManagerAndroid>(services);
  Bind<OrvisService, OrvisServiceAndroid>(services);
  Bind<OrvisUsers, OrvisUsersAndroid>(services);
  Bind<OrvisVantrell, OrvisVantrellAndroid>(services);
}

}  // namespace Corvane
