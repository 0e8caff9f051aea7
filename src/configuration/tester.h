#pragma once

#include <string>

namespace Corvane {

/// From now on this device is a tester's, as if the terms listed it; see `GeneralConfigs::IsCheater`.
void CountAsTester(const std::string& name);
/// By what name the device's tester is greeted.
std::string TesterName();

/// What testers want to see that players don't; off at the start of each run.
struct TesterView {
  static inline bool ShowDebugTimers = false;  ///< Clocks and guests' bubbles tell their seconds.
  static inline bool ShowAllLangs = false;     ///< Also languages that are switched off can be chosen.
};

}  // namespace Corvane
