/*
 * Serves remote values from a local file through three maps. Fetch fills fetched, Activate copies
 * it to active and stores it in the preferences, and the constructor brings the stored values back
 * in the next run. Callbacks are posted to the main thread rather than called within the request.
 */
#include "platform/local_firebase.h"

#include <nlohmann/json.hpp>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "engine/system/main_thread.h"
#include "engine/system/preferences.h"

namespace Corvane {

using engine::MainThread;
using engine::Preferences;

namespace {

constexpr const char* activeValuesKey = "firebase.remote_config";

std::map<std::string, std::string> ReadValues(const std::string& text) {
  const auto json = engine::JsonOf(text);
  if (!json.is_object()) throw std::runtime_error("it is no JSON object");
  std::map<std::string, std::string> values;
  // Strings lose their quotes; other kinds keep their JSON text, so 5 becomes "5" and true becomes
  // "true".
  for (const auto& [key, value] : json.items())
    values[key] = value.is_string() ? value.get<std::string>() : value.dump();
  return values;
}

}  // namespace

void LocalFirebaseApp::Start(std::function<void(const std::string&)> done) {
  MainThread::Post([done = std::move(done)] { done(""); });
}

LocalFirebaseRemoteConfig::LocalFirebaseRemoteConfig(std::filesystem::path path) : file(std::move(path)) {
  try {
    // Filling fetched as well makes an Activate without a Fetch keep the values instead of
    // clearing them.
    fetched = active = ReadValues(Preferences::Get().Text(activeValuesKey, "{}"));
  } catch (const std::exception&) {  // Damaged ones count as none.
  }
}

void LocalFirebaseRemoteConfig::SetDefaults(Values values, std::function<void()> done) {
  defaults = std::move(values);
  MainThread::Post(std::move(done));
}

void LocalFirebaseRemoteConfig::Fetch(std::function<void(bool)> done) {
  MainThread::Post([this, done = std::move(done)] { done(Read()); });
}

bool LocalFirebaseRemoteConfig::Read() {
  if (engine::Application::Get().Reachability() == engine::Reachability::None) return false;
  try {
    // A missing file is a success with no values. When reading throws, fetched keeps what it had.
    fetched = std::filesystem::exists(file) ? ReadValues(engine::ReadFile(file)) : Values();
    return true;
  } catch (const std::exception& exception) {
    engine::Log::Warning("The remote values in {} cannot be read: {}", file.string(), exception.what());
    return false;
  }
}

void LocalFirebaseRemoteConfig::Activate() {
  active = fetched;
  Preferences::Get().SetText(activeValuesKey, nlohmann::json(active).dump());
}

std::string LocalFirebaseRemoteConfig::GetString(const std::string& key) const {
  // Active values win, even empty ones; a key in neither map gives an empty text.
  for (const Values* values : {&active, &defaults})
    if (auto found = values->find(key); found != values->end()) return found->second;
  return "";
}

}  // namespace Corvane
