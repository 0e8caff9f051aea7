#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvane {

/// What is left of a stock after a change. It never falls below 0 and never overflows.
constexpr int Changed(int stock, int change) {
  return int(std::clamp<int64_t>(int64_t(stock) + change, 0, std::numeric_limits<int>::max()));
}

}  // namespace Corvane
