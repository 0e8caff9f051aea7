/*
 * Converts between UTC and the player's wall time with the offset that the engine's clock gives,
 * and writes dates as text.
 */
#include "engine/time/local_date.h"

#include <fmt/chrono.h>

#include "engine/time/clock.h"

namespace engine {

using std::chrono::floor;
using std::chrono::seconds;

static seconds ZoneOffset(UtcTime at) {
  return seconds(Clock::Get().ZoneOffset(floor<seconds>(at).time_since_epoch().count()));
}

LocalTime LocalOf(UtcTime time) { return LocalTime(time.time_since_epoch() + ZoneOffset(time)); }

UtcTime UtcOf(LocalTime time) {
  // Offsets are looked up by UTC, so the wall time first passes for UTC: 18:30 at one hour east
  // leads to 17:30, whose own offset then counts.
  const UtcTime asInGreenwich(time.time_since_epoch());
  // Where the clocks change, only the second look hits the right side.
  return asInGreenwich - ZoneOffset(asInGreenwich - ZoneOffset(asInGreenwich));
}

std::string DateText(UtcTime time) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(floor<seconds>(time).time_since_epoch().count()));
}
std::string DateText(LocalTime time) { return DateText(UtcTime(time.time_since_epoch())); }

}  // namespace engine
