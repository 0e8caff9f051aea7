#pragma once

#include <string>

#include "engine/time/date_time.h"

namespace engine {

// Both go by the clock that hangs on the player's wall today, summer time or not
LocalTime LocalOf(UtcTime time);
UtcTime UtcOf(LocalTime time);

/// "2026-12-24 18:30:00"
std::string DateText(UtcTime time);
std::string DateText(LocalTime time);

}  // namespace engine
