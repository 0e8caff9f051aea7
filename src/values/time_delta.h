#pragma once

#include <cstdint>
#include <pugixml.hpp>
#include <string>
#include <string_view>

#include "engine/time/date_time.h"

namespace Corvane {

/// A span as a clock shows it. Those of a negative span are negative.
struct ClockParts {
  explicit ClockParts(engine::Ticks span);
  int64_t allSeconds, days, hours, minutes, seconds;
  int64_t AllHours() const { return days * 24 + hours; }
};

/// A time span with the game's conversions and texts. All but `FromSpan` round to whole milliseconds. It is at most
/// some ten thousand years long, so that adding it to a date cannot overflow.
class TimeDelta {
 public:
  TimeDelta() = default;

  static TimeDelta FromSec(float seconds);
  static TimeDelta FromMin(float minutes) { return FromSec(minutes * 60); }
  static TimeDelta FromHours(float hours) { return FromSec(hours * 60 * 60); }
  static TimeDelta FromMsLong(int64_t milliseconds);
  static TimeDelta FromSpan(engine::Ticks span);
  static TimeDelta Zero() { return {}; }

  engine::Ticks Span() const { return span; }
  float Sec() const;
  int64_t MsLong() const;
  bool IsZero() const { return span.count() == 0; }

  TimeDelta operator+(TimeDelta other) const { return FromSpan(span + other.span); }
  TimeDelta operator-(TimeDelta other) const { return FromSpan(span - other.span); }
  TimeDelta operator*(float factor) const;
  TimeDelta& operator+=(TimeDelta other) { return *this = *this + other; }
  bool operator==(const TimeDelta&) const = default;

  std::string ToString() const;             ///< "(1500)", in milliseconds.
  std::string Pretty() const;               ///< "26:03:04"
  std::string PrettyWithDays() const;       ///< "1:02:03:04"
  std::string PrettyShort() const;          ///< "2h 00m", rounded up to the next minute.
  std::string PrettyShortWithDays() const;  ///< "2d 3h", or "3h 11m" below a day.

  /// The attribute "time".
  void Save(pugi::xml_node element) const;
  TimeDelta Load(pugi::xml_node node);

 private:
  engine::Ticks span{};
};

/// Written as whole milliseconds.
bool TextToValue(std::string_view text, TimeDelta& value);
std::string ValueToText(TimeDelta value);

}  // namespace Corvane
