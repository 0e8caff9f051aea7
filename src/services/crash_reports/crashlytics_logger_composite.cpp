/*
 * Fans each report out to a list of loggers and feeds them from two sources: the engine's log and
 * GDPR's user id. Both are hooked up in the constructor and released in the destructor, because
 * they hold on to this object.
 */
#include "services/crash_reports/crashlytics_logger_composite.h"

#include "engine/base/log.h"
#include "engine/system/application.h"
#include "services/consent/gdpr.h"

namespace Corvane {

using engine::LogKind;

// The list is filled before the receiver is added, since members are initialized in the order of
// their declaration; a message that arrives right away finds its loggers.
CrashlyticsLoggerComposite::CrashlyticsLoggerComposite(std::vector<std::shared_ptr<ICrashlyticsLogger>> list)
    : loggers(std::move(list)),
      logReceiver(engine::Log::Get().AddReceiver([this](const auto& message) { HandleEngineLogMessage(message); })) {
  // The callback tells only of changes, so an id that is already known has to be passed on here.
  if (GDPR::IsUserIdValid()) TakeUserId();
  GDPR::UserIdChangedCallback.Add(this, &CrashlyticsLoggerComposite::TakeUserId);
  SetCustomKey("device_id", engine::Application::Get().DeviceId());
}

CrashlyticsLoggerComposite::~CrashlyticsLoggerComposite() {
  GDPR::UserIdChangedCallback.Remove(this, &CrashlyticsLoggerComposite::TakeUserId);
  engine::Log::Get().RemoveReceiver(logReceiver);
}

void CrashlyticsLoggerComposite::HandleEngineLogMessage(const engine::LogMessage& message) {
  // Errors and exceptions go out with their stack, everything else as plain text.
  if (message.kind == LogKind::Error || message.kind == LogKind::Exception)
    LogException({message.text, message.stack});
  else
    Log(message.text);
}

void CrashlyticsLoggerComposite::TakeUserId() { SetUserId(std::to_string(GDPR::UserId())); }

void CrashlyticsLoggerComposite::Log(const std::string& message) {
  for (const auto& logger : loggers) logger->Log(message);
}
void CrashlyticsLoggerComposite::LogException(const EngineErrorException& exception) {
  for (const auto& logger : loggers) logger->LogException(exception);
}
void CrashlyticsLoggerComposite::SetUserId(const std::string& userId) {
  for (const auto& logger : loggers) logger->SetUserId(userId);
}
void CrashlyticsLoggerComposite::SetCustomKey(const std::string& key, const std::string& value) {
  for (const auto& logger : loggers) logger->SetCustomKey(key, value);
}

}  // namespace Corvane
