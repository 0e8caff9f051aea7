/*
 * Turns the platform's JSON settings into typed values and passes its fetch events on. The single
 * getters look a key up in the current JSON and fall back to the caller's default when the key is
 * missing or its kind doesn't fit. GetDictionary instead lets ToValue choose a kind for every
 * entry, so it needs no default.
 */
#include "configuration/remote/engine_remote_settings_provider.h"

#include <limits>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace Corvane {

using Json = nlohmann::json;

namespace {

// The caller picks the kind test, which runs before the conversion, so a value of another kind
// gives the default and no exception.
template <class T>
T Get(const Json& values, const std::string& key, bool (Json::*isKind)() const noexcept, T defaultValue) {
  auto found = values.find(key);
  return found != values.end() && ((*found).*isKind)() ? found->template get<T>() : defaultValue;
}

RemoteValue ToValue(const Json& json) {
  if (json.is_boolean()) return json.get<bool>();
  if (json.is_string()) return json.get<std::string>();
  if (json.is_number_float()) return json.get<float>();
  // What is left besides integers, such as null, arrays and objects, is kept as its JSON text.
  if (!json.is_number_integer()) return json.dump();
  const int64_t number = json.get<int64_t>();
  // Prefers the narrow kind if the number survives the round trip: 7 becomes an int32_t, while
  // 3000000000 would turn into -1294967296 and so stays an int64_t.
  if (number == int32_t(number)) return int32_t(number);
  return number;
}

}  // namespace

EngineRemoteSettingsProvider::EngineRemoteSettingsProvider(std::shared_ptr<RemoteSettings> source)
    : settings(std::move(source)) {
  settings->BeforeFetch.Add(this, &EngineRemoteSettingsProvider::HandleBeforeFetch);
  settings->Completed.Add(this, &EngineRemoteSettingsProvider::HandleCompleted);
}

EngineRemoteSettingsProvider::~EngineRemoteSettingsProvider() {
  settings->BeforeFetch.Remove(this, &EngineRemoteSettingsProvider::HandleBeforeFetch);
  settings->Completed.Remove(this, &EngineRemoteSettingsProvider::HandleCompleted);
}

void EngineRemoteSettingsProvider::HandleCompleted(bool success, bool, int code) {
  // The warning is held back while the clock still stands at zero; observers hear of the failure
  // regardless.
  if (!success && engine::Clock::Get().RealTime() > 0)
    engine::Log::Warning("Engine remote settings fetch failed! Response code: {}", code);
  OnRequestCompleted.Tell(success);
}

std::vector<std::string> EngineRemoteSettingsProvider::GetKeys() const {
  std::vector<std::string> keys;
  for (const auto& [key, value] : settings->Values().items()) keys.push_back(key);
  return keys;
}

bool EngineRemoteSettingsProvider::GetBool(const std::string& key, bool defaultValue) const {
  return Get(settings->Values(), key, &Json::is_boolean, defaultValue);
}
int32_t EngineRemoteSettingsProvider::GetInt(const std::string& key, int32_t defaultValue) const {
  const int64_t value = GetLong(key, defaultValue);
  // A number outside the range of int32_t gives the default and is not cut down to fit.
  return value == int32_t(value) ? int32_t(value) : defaultValue;
}
int64_t EngineRemoteSettingsProvider::GetLong(const std::string& key, int64_t defaultValue) const {
  // A JSON 2.0 counts as a float, not an integer, so it gives the default here.
  return Get(settings->Values(), key, &Json::is_number_integer, defaultValue);
}
float EngineRemoteSettingsProvider::GetFloat(const std::string& key, float defaultValue) const {
  // Accepts integers too, so a setting written as 3 is read as 3.0.
  return Get(settings->Values(), key, &Json::is_number, defaultValue);
}
std::string EngineRemoteSettingsProvider::GetString(const std::string& key, const std::string& defaultValue) const {
  return Get(settings->Values(), key, &Json::is_string, defaultValue);
}

engine::OrderedMap<std::string, RemoteValue> EngineRemoteSettingsProvider::GetDictionary() const {
  engine::OrderedMap<std::string, RemoteValue> dictionary;
  for (const auto& [key, value] : settings->Values().items()) dictionary[key] = ToValue(value);
  return dictionary;
}

}  // namespace Corvane
