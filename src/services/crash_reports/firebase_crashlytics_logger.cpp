/*
 * Turns each report into a deferred call and runs the calls in order once Firebase is ready. Every
 * report passes through Defer, which queues it and tries to empty the queue; before readiness that
 * does nothing, and OnInitialized later sets off the same emptying.
 */
#include "services/crash_reports/firebase_crashlytics_logger.h"

#include <algorithm>

#include "engine/base/log.h"

namespace Corvane {

FirebaseCrashlyticsLogger::FirebaseCrashlyticsLogger(FirebaseInitializer& initializer, FirebaseCrashlytics& crashlytics)
    : initializer(initializer), crashlytics(crashlytics) {
  initializer.OnInitialized.Add(this, &FirebaseCrashlyticsLogger::ProcessQueue);
}

FirebaseCrashlyticsLogger::~FirebaseCrashlyticsLogger() {
  initializer.OnInitialized.Remove(this, &FirebaseCrashlyticsLogger::ProcessQueue);
}

void FirebaseCrashlyticsLogger::Log(const std::string& message) {
  // Copies the text, as the call may run long after the caller's string is gone.
  Defer({true, [=, this] { crashlytics.Log(message); }});
}
void FirebaseCrashlyticsLogger::LogException(const EngineErrorException& exception) {
  Defer({true, [=, this] { crashlytics.LogException(exception.message, exception.stackTrace); }});
}
void FirebaseCrashlyticsLogger::SetUserId(const std::string& userId) {
  Defer({false, [=, this] { crashlytics.SetUserId(userId); }});
}
void FirebaseCrashlyticsLogger::SetCustomKey(const std::string& key, const std::string& value) {
  Defer({false, [=, this] { crashlytics.SetCustomKey(key, value); }});
}

void FirebaseCrashlyticsLogger::Defer(Deferred deferred) {
  // A message logged while a report is being sent would come back here and queue another report,
  // without end.
  if (reporting) return;
  messagesWaiting += deferred.isMessage;
  actionsQueue.push_back(std::move(deferred));
  if (messagesWaiting > MostMessagesWaiting) {
    // Drops the oldest message when the 301st arrives. User ids and custom keys are skipped and
    // stay queued, since later reports need them.
    actionsQueue.erase(std::ranges::find(actionsQueue, true, &Deferred::isMessage));
    --messagesWaiting;
  }
  ProcessQueue();
}

void FirebaseCrashlyticsLogger::ProcessQueue() {
  if (!initializer.FirebaseReadyToUse()) return;
  while (!actionsQueue.empty()) {
    const Deferred next = std::move(actionsQueue.front());
    // Leaves the queue before it runs, so no report is sent twice.
    actionsQueue.pop_front();
    messagesWaiting -= next.isMessage;
    reporting = true;
    engine::Guarded(next.call, [] { return "while a crash report was sent"; });
    reporting = false;
  }
}

}  // namespace Corvane
