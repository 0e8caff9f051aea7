#include "engine/time/date_time.h"

#include "engine/time/clock.h"

namespace engine {

UtcTime UtcNow() { return std::chrono::floor<Ticks>(Clock::Get().UtcNow()); }

LocalTime LocalNow() {
  return LocalTime(UtcNow().time_since_epoch() + std::chrono::seconds(Clock::Get().ZoneOffset()));
}

}  // namespace engine
