#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/base/log.h"
#include "events/event_manager.h"

namespace Corvane {

/// What is left of a stock after a change. It never falls below 0 and never overflows.
constexpr int Changed(int stock, int change) {
  return int(std::clamp<int64_t>(int64_t(stock) + change, 0, std::numeric_limits<int>::max()));
}

/// Tells of a change. Whoever fails at hearing of it stops neither a payment nor what was paid for.
template <class Event>
void TellOfStock(const Event& event) {
  engine::Guarded([&] { EventManager::Fire(event); }, [] { return "what the player owns has changed"; });
}

}  // namespace Corvane
