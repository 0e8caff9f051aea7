#pragma once

#include <string>

#include "engine/time/date_time.h"

namespace engine {

// Both know when the clocks on the player's wall go by summer time
LocalTime LocalOf(UtcTime time);
UtcTime UtcOf(LocalTime time);

/// "2026-12-24 18:30:00"
std::string DateText(UtcTime time);
std::string DateText(LocalTime time);

}  // namespace engine
