#pragma once

#include <memory>

#include "configuration/remote/remote_config_provider.h"

namespace Corvane {

enum class OverrideMode { OriginValuesOnly, OverrideValues };

/// Lets the debug screen put fake values over those of another provider, until the game ends.
class ConfigOverrideDecorator : public IRemoteConfigProvider {
 public:
  explicit ConfigOverrideDecorator(std::shared_ptr<IRemoteConfigProvider> originConfigProvider);
  ~ConfigOverrideDecorator() override;

  OverrideMode Mode() const { return mode; }
  /// Observers hear of a change as of a fetch that succeeded; so with fake values.
  void SetMode(OverrideMode value);
  void SetFakeValue(const std::string& key, RemoteValue value);

  void FetchConfig() override { origin->FetchConfig(); }
  bool HasKey(const std::string& key) const override { return origin->HasKey(key); }
  std::vector<std::string> GetKeys() const override { return origin->GetKeys(); }
  bool GetBool(const std::string& key, bool defaultValue) const override;
  int32_t GetInt(const std::string& key, int32_t defaultValue) const override;
  int64_t GetLong(const std::string& key, int64_t defaultValue) const override;
  float GetFloat(const std::string& key, float defaultValue) const override;
  std::string GetString(const std::string& key, const std::string& defaultValue) const override;
  engine::OrderedMap<std::string, RemoteValue> GetDictionary() const override;

 private:
  /// Null unless there is a fake value of exactly that kind and it counts.
  template <class T>
  const T* Fake(const std::string& key) const;
  void NotifyObservers();
  void HandleBeforeFetch() { OnBeforeFetch.Tell(); }
  void HandleCompleted(bool success) { OnRequestCompleted.Tell(success); }

  engine::OrderedMap<std::string, RemoteValue> fakeValues;
  std::shared_ptr<IRemoteConfigProvider> origin;
  OverrideMode mode = OverrideMode::OriginValuesOnly;
};

}  // namespace Corvane
