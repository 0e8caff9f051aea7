#pragma once

#include <memory>
#include <string>
#include <utility>

#include "configuration/config_json_provider.h"
#include "configuration/json_record.h"
#include "engine/base/class_name.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace Corvane {

class IApplicationConfig {
 public:
  virtual ~IApplicationConfig() = default;
  virtual void LoadConfig() = 0;
};

/// Reads one data set when it is made and keeps it for the run. A version that the remote values name later is only
/// used when `LoadConfig` is called.
template <class T>
class ApplicationConfig : public IApplicationConfig {
 public:
  explicit ApplicationConfig(std::shared_ptr<ConfigJsonProvider> provider) : jsonProvider(std::move(provider)) {
    jsonProvider->OnPathUpdated.Add(this, &ApplicationConfig::HandleJsonProviderUpdated);
    ApplicationConfig::LoadConfig();
  }
  ~ApplicationConfig() override {
    jsonProvider->OnPathUpdated.Remove(this, &ApplicationConfig::HandleJsonProviderUpdated);
  }

  /// Null while none could be read; each call then tries again.
  T* DataSet() {
    if (!dataSet) LoadConfig();
    return dataSet.get();
  }
  const std::string& ConfigPath() const { return configPath; }
  bool NewConfigAvailable() const { return newConfigAvailable; }
  bool IsDefaultConfig() const { return isDefaultConfig; }

  void LoadConfig() override {
    const std::string type = engine::ClassName(typeid(T));
    std::string path;
    const std::string text = jsonProvider->LoadConfigJson(type, path).value_or("");
    const nlohmann::json json = ParseJson(text, path);
    if (json.is_null()) {
      engine::Log::Error("Can't parse config from Json for type TConfig. Json: {}", text);
      return;
    }
    dataSet = std::make_unique<T>();
    ReadJson(json, *dataSet, {nullptr, path + ":"});
    configPath = path;
    isDefaultConfig = engine::SameIgnoringCase(path, jsonProvider->GetDefaultConfigPath(type));
  }

 private:
  void HandleJsonProviderUpdated() { newConfigAvailable = true; }

  std::shared_ptr<ConfigJsonProvider> jsonProvider;
  std::unique_ptr<T> dataSet;
  std::string configPath;
  bool newConfigAvailable = true;
  bool isDefaultConfig = false;
};

}  // namespace Corvane
