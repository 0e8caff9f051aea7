/*
 * Converts spans between seconds, milliseconds, ticks, display texts and XML attributes. The
 * factories lead to FromSpan, which clamps to the distance between the earliest and latest date,
 * so sums and scaled spans stay within it too. The texts split the span through ClockParts.
 */
#include "values/time_delta.h"

#include <algorithm>
#include <cmath>

#include "engine/base/format.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::Ticks;
using std::chrono::milliseconds;

namespace {

constexpr int64_t LongestMs = std::chrono::duration_cast<milliseconds>(engine::LatestDate<engine::UtcTime> -
                                                                       engine::EarliestDate<engine::UtcTime>)
                                  .count();
constexpr Ticks Longest = milliseconds(LongestMs);

/// Whole milliseconds of a number that may be huge or none at all.
int64_t ToMs(double milliseconds) {
  // NaN fits no range and would pass through the clamp, so it becomes 0. Clamping comes before the
  // cast because casting a double beyond int64_t is undefined.
  if (std::isnan(milliseconds)) return 0;
  return int64_t(std::clamp(milliseconds, -double(LongestMs), double(LongestMs)));
}

}  // namespace

ClockParts::ClockParts(Ticks span) {
  // Fractions are cut towards zero. 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds;
  // -90 give -1 minute and -30 seconds.
  allSeconds = std::chrono::duration_cast<std::chrono::seconds>(span).count();
  days = allSeconds / 86400;
  hours = allSeconds / 3600 % 24;
  minutes = allSeconds / 60 % 60;
  seconds = allSeconds % 60;
}

// Rounding makes up for float inexactness: 0.7f is slightly less than 0.7 and would otherwise be
// cut to 699 ms.
TimeDelta TimeDelta::FromSec(float seconds) { return FromMsLong(ToMs(std::round(double(seconds) * 1000))); }

TimeDelta TimeDelta::FromMsLong(int64_t value) {
  return FromSpan(milliseconds(std::clamp(value, -LongestMs, LongestMs)));
}

TimeDelta TimeDelta::FromSpan(Ticks span) {
  TimeDelta result;
  result.span = std::clamp(span, -Longest, Longest);
  return result;
}

float TimeDelta::Sec() const { return float(double(span.count()) / Ticks::period::den); }
int64_t TimeDelta::MsLong() const { return std::chrono::duration_cast<milliseconds>(span).count(); }
// Ticks below a millisecond are dropped before scaling and the product's fraction after it: 5 ms
// times 0.5 gives 2 ms.
TimeDelta TimeDelta::operator*(float factor) const { return FromMsLong(ToMs(float(MsLong()) * factor)); }

std::string TimeDelta::ToString() const { return engine::Format("({0})", MsLong()); }

std::string TimeDelta::Pretty() const {
  ClockParts parts(span);
  return engine::Format("{0:D2}:{1:D2}:{2:D2}", parts.AllHours(), parts.minutes, parts.seconds);
}

std::string TimeDelta::PrettyWithDays() const {
  ClockParts parts(span);
  return engine::Format("{0:D1}:{1:D2}:{2:D2}:{3:D2}", parts.days, parts.hours, parts.minutes, parts.seconds);
}

std::string TimeDelta::PrettyShort() const {
  // The minute is added before the split so that it carries into the hours: 1:59:30 reads "2h
  // 00m". A span of exactly 2:00:00 reads "2h 01m".
  ClockParts parts(span + std::chrono::minutes(1));
  return engine::Format("{0}h {1:D2}m", parts.AllHours(), parts.minutes);
}

std::string TimeDelta::PrettyShortWithDays() const {
  ClockParts parts(span + std::chrono::minutes(1));
  // Decided after the added minute, so 23:59:30 already reads "1d 0h".
  if (parts.days <= 0) return engine::Format("{0}h {1:D2}m", parts.hours, parts.minutes);
  return engine::Format("{0}d {1}h", parts.days, parts.hours);
}

void TimeDelta::Save(pugi::xml_node element) const { XmlUtils::AddAttrValue(element, "time", *this); }
TimeDelta TimeDelta::Load(pugi::xml_node node) { return *this = XmlUtils::GetAttrValue(node, "time", TimeDelta()); }

bool TextToValue(std::string_view text, TimeDelta& value) {
  int64_t milliseconds = 0;
  if (!TextToValue(text, milliseconds)) return false;
  value = TimeDelta::FromMsLong(milliseconds);
  return true;
}

std::string ValueToText(TimeDelta value) { return ValueToText(value.MsLong()); }

}  // namespace Corvane
