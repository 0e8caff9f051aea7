/*
 * Listens to the engine's log while enabled and appends each message to a text file. The file is
 * opened by the first write or save that needs it, and closed after a failure so that the next one
 * opens it afresh.
 */
#include "services/logs/logs_platform.h"

#include <fmt/chrono.h>

#include "engine/system/application.h"
#include "engine/time/date_time.h"

namespace Corvane {

using engine::Log;
using engine::LogMessage;

/// By the kind of message.
static constexpr const char* signs[] = {"Lo", "Wa", "Er", "As", "Ex"};

static std::string TimeText() {
  const auto sinceEpoch = std::chrono::floor<std::chrono::seconds>(engine::LocalNow()).time_since_epoch();
  // Gives text such as 2024-03-05 14-07-09. The time is already local, so gmtime only splits it up
  // and shifts nothing.
  return fmt::format("{:%Y-%m-%d %H-%M-%S}", fmt::gmtime(sinceEpoch.count()));
}

LogsPlatform::LogsPlatform() : path(engine::Application::Get().DataFolder() / LogFileName) {}

void LogsPlatform::SetIsEnabled(bool value) {
  // Keeps a repeated call from adding a second receiver, which would write each line twice.
  if (value == isEnabled) return;
  isEnabled = value;
  if (value) {
    receiver = Log::Get().AddReceiver([this](const LogMessage& message) { HandleLog(message); });
  } else {
    // Removed before the file closes, as another message would open it again.
    Log::Get().RemoveReceiver(receiver);
    file.close();
  }
}

void LogsPlatform::HandleLog(const LogMessage& message) {
  TryCreateStream();
  file << TimeText() << ' ' << signs[int(message.kind)] << ": " << message.text << std::endl;
  if (ShowStackTrace) file << "----\n" << message.stack << std::endl;
  CloseIfBroken();
}

void LogsPlatform::SaveLogsToFile() {
  if (!isEnabled) return;
  TryCreateStream();
  file.flush();
  CloseIfBroken();
}

void LogsPlatform::ClearLogFile() {
  file.close();
  // With an error code, a file that can't be removed doesn't throw.
  std::error_code error;
  std::filesystem::remove(path, error);
}

void LogsPlatform::TryCreateStream() {
  // Appending keeps the earlier lines when the file is reopened.
  if (!file.is_open()) file.open(path, std::ios::app);
}

void LogsPlatform::CloseIfBroken() {
  if (file) return;
  file.close();
  // Comes after close, which can itself set the fail flag.
  file.clear();
}

}  // namespace Corvane
