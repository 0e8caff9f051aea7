#pragma once

#include <chrono>
#include <cstdint>
#include <stdexcept>

#include "engine/time/date_time.h"

namespace Corvane {

/// Conversions between dates and the time since 1970. They take a clock's reading as it is, in Greenwich or local.
namespace TimeUtils {

template <class Time = engine::UtcTime>
constexpr Time GetOriginTime() {
  return Time();
}

/// Throws when no date lies so far away.
template <class Time = engine::UtcTime>
Time ConvertFromUnixTimestamp(int64_t timestamp) {
  using std::chrono::floor, std::chrono::seconds;
  if (timestamp < floor<seconds>(engine::EarliestDate<Time>).time_since_epoch().count() ||
      timestamp > floor<seconds>(engine::LatestDate<Time>).time_since_epoch().count())
    throw std::out_of_range("a time stamp lies outside the years 1 to 9999");
  return Time(seconds(timestamp));
}

template <class Time>
int64_t ConvertToUnixTimestamp(Time date) {
  return std::chrono::floor<std::chrono::seconds>(date).time_since_epoch().count();
}

template <class Time>
int32_t GetDateTimeDay(Time date) {
  return int32_t(std::chrono::floor<std::chrono::days>(date).time_since_epoch().count());
}

/// Both drop the fraction, towards 1970.
template <class Time>
int64_t GetTimeStampMs(Time date) {
  return std::chrono::duration_cast<std::chrono::milliseconds>(date.time_since_epoch()).count();
}
template <class Time>
int64_t GetTimeStampSec(Time date) {
  return GetTimeStampMs(date) / 1000;
}

/// Since 1970, by the device's clock.
inline int64_t SecondsNow() { return GetTimeStampSec(engine::UtcNow()); }

}  // namespace TimeUtils
}  // namespace Corvane
