#pragma once

#include <fmt/format.h>

#include <string>

#include "core/values/time_delta.h"

namespace Corvane {

/// What is left of some time, as widgets show it: minutes and seconds, or the greater units that it has.
inline std::string CountdownText(TimeDelta time) {
  constexpr int hour = 60 * 60, day = 24 * hour;
  const int seconds = int(time.Sec());
  if (seconds >= day) return time.PrettyWithDays();
  if (seconds >= hour) return time.Pretty();
  return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace Corvane
