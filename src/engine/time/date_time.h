#pragma once

#include <chrono>
#include <cstdint>

namespace engine {

/// Spans and dates count steps of 100 nanoseconds.
using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

/// A date and time in Greenwich, and one on the clock that hangs on the player's wall. They are never compared.
using UtcTime = std::chrono::sys_time<Ticks>;
using LocalTime = std::chrono::local_time<Ticks>;

/// Dates run from the first moment of the year 1 to the last one of the year 9999.
template <class Time>
constexpr Time EarliestDate{std::chrono::sys_days(std::chrono::year(1) / 1 / 1).time_since_epoch()};
template <class Time>
constexpr Time LatestDate{std::chrono::sys_days(std::chrono::year(10000) / 1 / 1).time_since_epoch() - Ticks(1)};

UtcTime UtcNow();
LocalTime LocalNow();

}  // namespace engine
