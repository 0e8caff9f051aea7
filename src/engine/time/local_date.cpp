#include "engine/time/local_date.h"

#include <fmt/chrono.h>

#include "engine/time/clock.h"

namespace engine {

static std::chrono::seconds ZoneOffset() { return std::chrono::seconds(Clock::Get().ZoneOffset()); }

LocalTime LocalOf(UtcTime time) { return LocalTime(time.time_since_epoch() + ZoneOffset()); }
UtcTime UtcOf(LocalTime time) { return UtcTime(time.time_since_epoch() - ZoneOffset()); }

std::string DateText(UtcTime time) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", std::chrono::floor<std::chrono::seconds>(time));
}
std::string DateText(LocalTime time) { return DateText(UtcTime(time.time_since_epoch())); }

}  // namespace engine
