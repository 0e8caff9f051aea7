#pragma once

#include <memory>
#include <optional>
#include <string>

#include "configuration/remote/remote_config_provider.h"
#include "configuration/remote_configs_settings.h"

namespace Corvane {

/// Finds the JSON text of a data set by the name of its type. A remote value may name another version of it.
class ConfigJsonProvider {
 public:
  engine::Listeners<> OnPathUpdated;  ///< The remote values were fetched anew.

  /// Throws without settings.
  ConfigJsonProvider(std::shared_ptr<IRemoteConfigProvider> provider, const RemoteConfigsSettings* settings);
  ~ConfigJsonProvider();

  /// Falls back to the default; `configPath` then still says what was asked for.
  std::optional<std::string> LoadConfigJson(const std::string& dataSetType, std::string& configPath) const;
  std::string GetDefaultConfigPath(const std::string& dataSetType) const;

 private:
  struct ConfigDefaults {
    std::string RemoteSettingsKey, DefaultConfigPath;
  };
  ConfigDefaults GetDefaults(const std::string& dataSetType) const;
  void HandleRequestCompleted(bool success);

  std::shared_ptr<IRemoteConfigProvider> remoteConfigProvider;
  const RemoteConfigsSettings& remoteConfigsSettings;
};

}  // namespace Corvane
