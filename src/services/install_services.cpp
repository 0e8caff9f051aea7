/*
 * Connects the game's interfaces to their implementations in the service container. The factories
 * look up what they depend on through that same container when they run, and the crash logger is
 * asked for at the end.
 */
#include "services/install_services.h"

#include "configuration/remote/config_override_decorator.h"
#include "configuration/remote/engine_remote_settings_provider.h"
#include "engine/base/services.h"
#include "platform/install_platform.h"
#include "platform/store/store.h"
#include "services/crash_reports/crashlytics_logger_composite.h"
#include "services/crash_reports/firebase_crashlytics_logger.h"
#include "services/orvis/install_orvis.h"
#include "values/game_answers.h"

namespace Corvane {

using Loggers = std::vector<std::shared_ptr<ICrashlyticsLogger>>;

void InstallServiceBindings(engine::Services& services) {
  InstallPlatform(services);
  // Asks the store at each call, so the answer follows its current products.
  GameAnswers::Get().products = [] { return Store::Get().Products(); };
  InstallOrvis(services);
  // The factory keeps a reference to the container, which must therefore outlive it.
  services.Bind<IRemoteConfigProvider>([&services] {
    return std::make_shared<ConfigOverrideDecorator>(
        std::make_shared<EngineRemoteSettingsProvider>(services.Share<RemoteSettings>()));
  });
  services.Bind<FirebaseInitializer>([] { return std::make_shared<FirebaseInitializer>(); });
  services.Bind<ICrashlyticsLogger>([&services] {
    auto firebase = std::make_shared<FirebaseCrashlyticsLogger>(services.Find<FirebaseInitializer>(),
                                                                services.Find<FirebaseCrashlytics>());
    return std::make_shared<CrashlyticsLoggerComposite>(Loggers{firebase});
  });
  // Asked for only for its effect: the composite's constructor begins to listen to the engine's
  // log.
  services.Find<ICrashlyticsLogger>();
}

}  // namespace Corvane
