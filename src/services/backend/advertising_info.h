#pragma once

#include <string>

#include "engine/system/application.h"

namespace Corvane {

/// Asks the device for its advertising identifier once and keeps it for the run.
class AdvertisingInfo {
 public:
  /// Empty while none is known. That begins a request, whose answer a later call finds.
  static const std::string& Id();
  static bool TrackingEnabled() { return answer.trackingEnabled; }
  static const std::string& ErrorMessage() { return answer.error; }

  static void RequestAdvertisingId();

 private:
  static inline engine::Application::AdvertisingId answer{.id = {}, .trackingEnabled = false};
  static inline bool requestRunning = false;
};

}  // namespace Corvane
