#include "services/backend/provide_backend.h"

#include "configuration/build_configs_settings.h"
#include "engine/base/services.h"
#include "engine/system/application.h"
#include "platform/local_backend.h"

namespace Corvane {

void ProvideBackend(engine::Services& services) {
  BuildConfigsSettings* settings = BuildConfigsSettings::Instance();
  if (!settings || !settings->settingsData.ServerURL.empty()) return;
  auto backend = std::make_shared<LocalBackend>(LocalBackend::Settings{.data = engine::Application::Get().CloudFolder(),
                                                                       .key = settings->settingsData.ServerKey});
  settings->settingsData.ServerURL = backend->Address();
  // All that the game asks for is on this machine then, so one without a network is as good as connected.
  engine::Application::Get().SetReachability(engine::Reachability::Lan);
  services.Bind<LocalBackend>(std::move(backend));
}

}  // namespace Corvane
