/*
 * Loads the values on construction and again on each forced update, which tells `BeforeFetch` at
 * once and `Completed` from a posted call.
 */
#include "platform/remote_settings.h"

#include "engine/base/json.h"
#include "engine/system/atomic_file.h"
#include "engine/system/main_thread.h"

namespace Corvane {

namespace {

constexpr int Found = 200, NotFound = 404;

}  // namespace

LocalRemoteSettings::LocalRemoteSettings(std::filesystem::path path) : file(std::move(path)) { Read(); }

bool LocalRemoteSettings::Read() {
  try {
    // Parsed into a local first, so broken JSON or a mere list leaves the old values in force.
    nlohmann::json read = engine::JsonOf(engine::ReadFile(file));
    if (!read.is_object()) return false;
    values = std::move(read);
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

void LocalRemoteSettings::ForceUpdate() {
  BeforeFetch.Tell();
  engine::MainThread::Post([this] { Answer(); });
}

void LocalRemoteSettings::Answer() {
  // After a failed read both flags are false.
  const nlohmann::json before = values;
  const bool success = Read();
  Completed.Tell(success, values != before, success ? Found : NotFound);
}

}  // namespace Corvane
