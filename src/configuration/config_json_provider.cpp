/*
 * Leads from the name of a data set's type to its JSON text. A table picks the settings for that
 * name, which give a remote key and a default path; the remote provider may answer the key with
 * another path. The text asset there is loaded, or else the default one. When a remote request
 * succeeds, listeners are told, but nothing is loaded until somebody asks.
 */
#include "configuration/config_json_provider.h"

#include <stdexcept>
#include <string_view>

#include "engine/base/log.h"

namespace Corvane {

using engine::Log;

namespace {

// Ties a type's name to the member that holds its settings. A new data set needs a row here, or
// GetDefaults logs an error and returns empty strings.
constexpr struct {
  std::string_view dataSetType;
  RemoteConfigData RemoteConfigsSettings::* settings;
} DataSets[] = {{"PushNotificationsDataSet", &RemoteConfigsSettings::PushNotificationsSettings},
                {"UpgradesDataSet", &RemoteConfigsSettings::UpgradesSettings},
                {"AdInfoDataSet", &RemoteConfigsSettings::AdvertisementSettings},
                {"InAppDataSet", &RemoteConfigsSettings::InAppsSettings}};

// Runs while the members are initialized, so a missing asset throws before any listener is added.
// The reference is kept, so the settings have to outlive the provider.
const RemoteConfigsSettings& Needed(const RemoteConfigsSettings* settings) {
  if (!settings)
    throw std::invalid_argument(std::string("Spreadsheet settings doesn't found! Check it at path: ") +
                                RemoteConfigsSettings::DefaultResourcesAssetPath);
  return *settings;
}

}  // namespace

ConfigJsonProvider::ConfigJsonProvider(std::shared_ptr<IRemoteConfigProvider> provider,
                                       const RemoteConfigsSettings* settings)
    : remoteConfigProvider(std::move(provider)), remoteConfigsSettings(Needed(settings)) {
  remoteConfigProvider->OnRequestCompleted.Add(this, &ConfigJsonProvider::HandleRequestCompleted);
}

// The remote provider is shared and may live longer, so it must not keep a listener that is gone.
ConfigJsonProvider::~ConfigJsonProvider() {
  remoteConfigProvider->OnRequestCompleted.Remove(this, &ConfigJsonProvider::HandleRequestCompleted);
}

void ConfigJsonProvider::HandleRequestCompleted(bool success) {
  if (success) OnPathUpdated.Tell();
}

ConfigJsonProvider::ConfigDefaults ConfigJsonProvider::GetDefaults(const std::string& dataSetType) const {
  for (const auto& [name, settings] : DataSets) {
    if (name != dataSetType) continue;
    const RemoteConfigData& data = remoteConfigsSettings.*settings;
    // Only the first spreadsheet entry supplies the default path.
    if (!data.SpreadsheetInfos.empty()) return {data.RemoteConfigKey, data.SpreadsheetInfos[0].ResourcesPath};
    Log::Error("Configs for data of type {} doesn't set (Default config doesn't exists)! Need to add they.", name);
    return {data.RemoteConfigKey, ""};
  }
  Log::Error("Default configs for data of type {} doesn't set! Need to implement they.", dataSetType);
  return {};
}

std::string ConfigJsonProvider::GetDefaultConfigPath(const std::string& dataSetType) const {
  return GetDefaults(dataSetType).DefaultConfigPath;
}

std::optional<std::string> ConfigJsonProvider::LoadConfigJson(const std::string& dataSetType,
                                                              std::string& configPath) const {
  const auto [key, defaultPath] = GetDefaults(dataSetType);
  configPath = remoteConfigProvider->GetString(key, defaultPath);
  auto load = [](const std::string& path) { return engine::Assets::Get().Load<engine::TextAsset>(path); };
  if (const auto* asset = load(configPath)) return asset->text;
  // If the path was the default already, a second attempt would only repeat the first.
  if (configPath != defaultPath) {
    Log::Error("Failed to load text asset by remote settings at path {} for type {}! Trying to load default config...",
               configPath, dataSetType);
    if (const auto* asset = load(defaultPath)) return asset->text;
  }
  Log::Error("Can't load default config json at path {} for type {}", defaultPath, dataSetType);
  return {};
}

}  // namespace Corvane
