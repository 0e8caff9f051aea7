#pragma once

#include <string>

namespace Corvane {

/// From now on this device is a tester's, as if the terms listed it; see `GeneralConfigs::IsCheater`.
void CountAsTester(const std::string& name);
/// By what name the device's tester is greeted.
std::string TesterName();

}  // namespace Corvane
