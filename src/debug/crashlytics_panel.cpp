/*
 * Sends a test message, error or exception on each button press, either straight to the crash
 * logger or through the engine's log, and shows on the panel what was sent. Init must have
 * supplied the logger before the direct buttons are used; the others do without it.
 */
#include "debug/crashlytics_panel.h"

#include "engine/animation/clip_player.h"
#include "engine/base/log.h"
#include "services/crash_reports/crashlytics_logger.h"

namespace Corvane {

void CrashlyticsPanel::Describe(engine::Type<CrashlyticsPanel>& type) {
  type.Field("resultText", &CrashlyticsPanel::resultText)
      .Call("DirectLog", &CrashlyticsPanel::DirectLog)
      .Call("EngineLog", &CrashlyticsPanel::EngineLog)
      .Call("DirectException", &CrashlyticsPanel::DirectException)
      .Call("EngineLogError", &CrashlyticsPanel::EngineLogError)
      .Call("EngineLogException", &CrashlyticsPanel::EngineLogException)
      .Call("ThrowException", &CrashlyticsPanel::ThrowException)
      .Inject(&CrashlyticsPanel::Init);
}

// Each button calls this before it sends anything, so the text is there even if the sending fails.
void CrashlyticsPanel::ShowResult(const std::string& text) {
  resultText->SetText(text);
  resultText->Get<engine::ClipPlayer>()->Play();
}

void CrashlyticsPanel::DirectLog() {
  ShowResult("Direct log sent: Hello direct log!");
  logger->Log("Hello direct log!");
}

void CrashlyticsPanel::EngineLog() {
  ShowResult("Debug log sent: Hello log!");
  engine::Log::Info("Hello Log!");
}

void CrashlyticsPanel::DirectException() {
  ShowResult("Direct logException sent: Hello direct exception!");
  // Only a message is passed here; no exception object exists.
  logger->LogException({.message = "Hello direct exception!"});
}

void CrashlyticsPanel::EngineLogError() {
  ShowResult("LogError sent: Hello LogError");
  engine::Log::Error("Hello LogError!");
}

void CrashlyticsPanel::EngineLogException() {
  ShowResult("LogException sent: Hello LogException!");
  // The exception is made but not thrown, so this tests the log alone, unlike ThrowException.
  engine::Log::Exception(std::runtime_error("Hello LogException!"));
}

/// Whatever an object leaves uncaught, the engine logs.
void CrashlyticsPanel::ThrowException() {
  // Has to come first, as nothing after the throw is run.
  ShowResult("Exception thrown: Hello exception!");
  throw std::runtime_error("Hello exception!");
}

}  // namespace Corvane
