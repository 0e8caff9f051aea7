/*
 * Starts a local backend and writes its address into the build settings, but only when these exist
 * and name no server.
 */
#include "services/backend/start_backend.h"

#include "core/configuration/build_configs_settings.h"
#include "platform/local_backend.h"

namespace Corvane {

void StartBackend(engine::Engine& engine) {
  BuildConfigsSettings* settings = BuildConfigsSettings::Instance();
  if (!settings || !settings->settingsData.ServerURL.empty()) return;
  auto backend = std::make_shared<LocalBackend>(LocalBackend::Settings{
      .data = engine.application.DataFolder() / "backend", .key = settings->settingsData.ServerKey});
  // From here on, whoever reads ServerURL reaches the local backend, and a second call does
  // nothing.
  settings->settingsData.ServerURL = backend->Address();
  engine.services.Bind(backend);  // Which ends it with the run.
}

}  // namespace Corvane
