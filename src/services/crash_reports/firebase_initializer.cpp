/*
 * Starts Firebase and, if no problem is reported, releases those who wait for it; after a problem
 * it stays unready.
 */
#include "services/crash_reports/firebase_initializer.h"

#include "engine/base/log.h"
#include "platform/firebase.h"

namespace Corvane {

FirebaseInitializer::FirebaseInitializer() {
  FirebaseApp::Get().Start([this](const std::string& problem) { Finish(problem); });
}

void FirebaseInitializer::Finish(const std::string& problem) {
  if (!problem.empty()) {
    engine::Log::Error("Could not resolve all Firebase dependencies: {}", problem);
    return;
  }
  // Set before the listeners are told, because they ask FirebaseReadyToUse themselves and would
  // otherwise do nothing.
  readyToUse = true;
  OnInitialized.Tell();
  OnInitialized.Clear();
}

}  // namespace Corvane
