/*
 * Adapts RemoteSettings to the provider interface without keeping a copy of the values. Queries
 * read the JSON that the settings hold at the time of the call, and the two events of the source
 * are raised again as the provider's own.
 */
#pragma once

#include <memory>

#include "configuration/remote/remote_config_provider.h"
#include "platform/remote_settings.h"

namespace Corvane {

/// Hands on what the remote settings of the platform hold.
class EngineRemoteSettingsProvider : public IRemoteConfigProvider {
 public:
  explicit EngineRemoteSettingsProvider(std::shared_ptr<RemoteSettings> settings);
  ~EngineRemoteSettingsProvider() override;

  // Returns no result; the outcome is reported through OnRequestCompleted.
  void FetchConfig() override { settings->ForceUpdate(); }
  bool HasKey(const std::string& key) const override { return settings->Values().contains(key); }
  std::vector<std::string> GetKeys() const override;
  bool GetBool(const std::string& key, bool defaultValue) const override;
  int32_t GetInt(const std::string& key, int32_t defaultValue) const override;
  int64_t GetLong(const std::string& key, int64_t defaultValue) const override;
  float GetFloat(const std::string& key, float defaultValue) const override;
  std::string GetString(const std::string& key, const std::string& defaultValue) const override;
  engine::OrderedMap<std::string, RemoteValue> GetDictionary() const override;

 private:
  void HandleBeforeFetch() { OnBeforeFetch.Tell(); }
  // Observers get only the success; the code goes into the log and changed is ignored.
  void HandleCompleted(bool success, bool changed, int code);

  // Used from the constructor on, so it must not be null.
  std::shared_ptr<RemoteSettings> settings;
};

}  // namespace Corvane
