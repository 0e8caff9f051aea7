#pragma once

#include <string>

#include "engine/ui/text.h"

namespace Corvane {

/// The term that tells how long a buff lasts; its numbers go into the parameters.
inline std::string BuffDuration(int seconds, engine::TermParameters& parameters) {
  const int days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
  parameters.Set("DAYS", days);
  parameters.Set("HOURS", hours);
  parameters.Set("MINUTES", minutes);
  if (days >= 1) return hours < 1 ? "Lives/TimeDays" : "Lives/TimeDaysHours";
  return hours < 1 ? "Lives/TimeMins" : minutes < 1 ? "Lives/TimeHours" : "Lives/TimeHoursMins";
}

}  // namespace Corvane
