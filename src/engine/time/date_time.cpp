/*
 * Cuts the engine clock's time down to whole ticks, and derives local time from that.
 */
#include "engine/time/date_time.h"

#include "engine/time/clock.h"
#include "engine/time/local_date.h"

namespace engine {

UtcTime UtcNow() { return std::chrono::floor<Ticks>(Clock::Get().UtcNow()); }

LocalTime LocalNow() { return LocalOf(UtcNow()); }

}  // namespace engine
