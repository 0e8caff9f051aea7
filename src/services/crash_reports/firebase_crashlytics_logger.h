#pragma once

#include <deque>
#include <functional>

#include "platform/firebase.h"
#include "services/crash_reports/crashlytics_logger.h"
#include "services/crash_reports/firebase_initializer.h"

namespace Corvane {

/// Reports through Firebase. What comes before that can be used waits, in its order; what reporting itself logs is left
/// out.
class FirebaseCrashlyticsLogger : public ICrashlyticsLogger {
 public:
  static constexpr size_t MostMessagesWaiting = 300;  ///< The oldest give way.

  FirebaseCrashlyticsLogger(FirebaseInitializer& initializer, FirebaseCrashlytics& crashlytics);
  ~FirebaseCrashlyticsLogger() override;

  void Log(const std::string& message) override;
  void LogException(const EngineErrorException& exception) override;
  void SetUserId(const std::string& userId) override;
  void SetCustomKey(const std::string& key, const std::string& value) override;

 private:
  struct Deferred {
    bool isMessage;
    std::function<void()> call;
  };
  void Defer(Deferred deferred);
  void ProcessQueue();

  FirebaseInitializer& initializer;
  FirebaseCrashlytics& crashlytics;
  std::deque<Deferred> actionsQueue;
  size_t messagesWaiting = 0;
  bool reporting = false;
};

}  // namespace Corvane
