/*
 * Turns text from configuration and saves into numbers, dates and flags, and back. Numbers go
 * through ReadDecimal, which strips signs, separators and currency into plain digits and an
 * exponent; ReadWhole and ReadFloating then rebuild a simple text for from_chars, which does the
 * final range check. Dates are tried as a whole number of seconds first and as a written pattern
 * second. A reader that returns false leaves the caller's value as it was.
 */
#include "values/value_text.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/base/text.h"
#include "values/time_utils.h"

namespace Corvane {

namespace {

constexpr std::string_view CurrencySign = "\u00a4";

// Consumes the prefix only on a match, so callers can try alternatives one after another.
bool Take(std::string_view& text, std::string_view expected) {
  if (!text.starts_with(expected)) return false;
  text.remove_prefix(expected.size());
  return true;
}

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

/// A number as it is written: ± digits × 10^exponent.
struct Decimal {
  bool negative = false;
  // Holds no leading zeros, so a zero of any spelling has no digits at all.
  std::string digits;
  // "1.50" is the digits 150 with exponent -2.
  int exponent = 0;
};

/// What may stand before and after the digits.
struct Marks {
  // Shared by both sides of the number, so a mark taken in front is refused behind it.
  bool sign = false, negative = false, parentheses = false, currency = false;

  bool TakeSign(std::string_view& text) {
    if (sign || parentheses) return false;
    // Read before Take removes the character. The early return above keeps a sign found earlier
    // from being overwritten.
    negative = text.starts_with('-');
    return sign = Take(text, "-") || Take(text, "+");
  }
  bool TakeCurrency(std::string_view& text) { return !currency && (currency = Take(text, CurrencySign)); }
};

// Commas are skipped after the first digit and before the point, with no check of their spacing:
// "1,2,34" is 1234. A leading zero adds no digit but still counts as a decimal place, so "0.05"
// becomes 5 with exponent -2.
bool TakeDigits(std::string_view& text, Decimal& result) {
  bool fraction = false, any = false;
  for (; !text.empty(); text.remove_prefix(1)) {
    if (IsDigit(text[0])) {
      any = true;
      if (!result.digits.empty() || text[0] != '0') result.digits += text[0];
      if (fraction) --result.exponent;
    } else if (text[0] == '.' && !fraction) {
      fraction = true;
    } else if (text[0] != ',' || fraction || !any) {
      break;
    }
  }
  return any;
}

bool TakeExponent(std::string_view& text, Decimal& result) {
  if (!Take(text, "e") && !Take(text, "E")) return true;
  bool negative = text.starts_with('-');
  // from_chars accepts a minus but no plus, so the plus is taken here.
  if (!negative) Take(text, "+");
  int exponent = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), exponent);
  // The bound keeps the exponent sums far from integer overflow.
  constexpr int Most = 9999;
  if (error != std::errc() || std::abs(exponent) > Most) return false;
  text.remove_prefix(size_t(end - text.data()));
  result.exponent += exponent;
  return true;
}

std::optional<Decimal> ReadDecimal(std::string_view text) {
  text = engine::Trimmed(text);
  Decimal result;
  Marks marks;
  // Marks may come in either order, as in "-¤5" or "¤-5". Parentheses stand for a minus and
  // exclude a sign: "(5)" is -5. Spaces are allowed at the ends and right after the number, but
  // not between the leading marks and the digits.
  while (marks.TakeSign(text) || marks.TakeCurrency(text) ||
         (!marks.sign && !marks.parentheses && (marks.parentheses = Take(text, "("))));
  if (!TakeDigits(text, result) || !TakeExponent(text, result)) return {};
  text = engine::Trimmed(text);
  while (marks.TakeSign(text) || marks.TakeCurrency(text));
  if (marks.parentheses && !Take(text, ")")) return {};
  if (!text.empty()) return {};
  result.negative = marks.negative || marks.parentheses;
  return result;
}

template <class Whole>
bool ReadWhole(std::string_view text, Whole& value) {
  std::optional<Decimal> decimal = ReadDecimal(text);
  if (!decimal) return false;
  std::string& digits = decimal->digits;
  // Decimal places are fine as long as they are zeros: "3.00" shrinks to 3, while "2.50" stops at
  // the 5 and fails.
  for (; decimal->exponent < 0 && !digits.empty(); ++decimal->exponent) {
    if (digits.back() != '0') return false;
    digits.pop_back();
  }
  // Returning here also makes "-0" valid for unsigned types and ignores the exponent of a zero.
  if (digits.empty()) return value = 0, true;
  constexpr size_t MostDigits = std::numeric_limits<uint64_t>::digits10 + 1;
  // The exponent is no longer negative here. The check comes before zeros are appended, so
  // "1e9999" fails without building a long text.
  if (digits.size() + size_t(decimal->exponent) > MostDigits) return false;
  digits.append(size_t(decimal->exponent), '0');
  // For unsigned types from_chars takes no minus, so negative numbers fail there.
  if (decimal->negative) digits.insert(0, "-");
  Whole result{};
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), result);
  if (error != std::errc() || end != digits.data() + digits.size()) return false;
  value = result;
  return true;
}

template <class Number>
bool ReadFloating(std::string_view text, Number& value) {
  std::optional<Decimal> decimal = ReadDecimal(text);
  if (!decimal) return false;
  if (decimal->digits.empty()) decimal->digits = "0";
  // "(1,234.5)" becomes "-12345e-1".
  std::string plain = fmt::format("{}{}e{}", decimal->negative ? "-" : "", decimal->digits, decimal->exponent);
  Number result{};
  auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), result);
  if (error != std::errc()) {
    // from_chars reports too large and too small alike. The number is below 10 to the power of
    // digit count plus exponent, so "1e-400" gives -399 and is read as 0, while "1e400" fails.
    bool tiny = int(decimal->digits.size()) + decimal->exponent < 0;
    if (!tiny) return false;
    result = 0;
  }
  value = result;
  return true;
}

/// Reads a date written exactly as the pattern shows: y, M, d, H and m stand for one digit each.
bool ReadDate(std::string_view text, std::string_view pattern, int thisYear, std::chrono::sys_seconds& value) {
  if (text.size() != pattern.size()) return false;
  int year = 0, month = 0, day = 0, hour = 0, minute = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    int* part = pattern[i] == 'y'   ? &year
                : pattern[i] == 'M' ? &month
                : pattern[i] == 'd' ? &day
                : pattern[i] == 'H' ? &hour
                : pattern[i] == 'm' ? &minute
                                    : nullptr;
    if (part ? !IsDigit(text[i]) : text[i] != pattern[i]) return false;
    if (part) *part = *part * 10 + (text[i] - '0');
  }
  bool hasYear = pattern.starts_with('y');
  std::chrono::year_month_day date{std::chrono::year(hasYear ? year : thisYear), std::chrono::month(unsigned(month)),
                                   std::chrono::day(unsigned(day))};
  // The calendar check covers month and day, including 29 February in the year used. Year 0 is
  // legal for chrono, so it needs its own test.
  if (!date.ok() || (hasYear && year == 0) || hour > 23 || minute > 59) return false;
  value = std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute);
  return true;
}

int ThisYear() {
  auto today = std::chrono::floor<std::chrono::days>(engine::LocalNow());
  return int(std::chrono::year_month_day(today).year());
}

template <class Time>
bool ReadTime(std::string_view text, Time& value) {
  int64_t seconds = 0;
  // A bare "2024" is therefore 2024 seconds after 1970, not a year. "2024-05-01" fails here, since
  // digits remain after the minus that follows 2024.
  if (ReadWhole(text, seconds)) {
    // Checked in seconds, before the conversion to finer ticks could overflow.
    if (seconds < TimeUtils::ConvertToUnixTimestamp(engine::EarliestDate<Time>) ||
        seconds > TimeUtils::ConvertToUnixTimestamp(engine::LatestDate<Time>))
      return false;
    value = Time(std::chrono::seconds(seconds));
    return true;
  }
  std::chrono::sys_seconds date;
  // The slash test comes first, so the device's clock is asked for the year only when the text may
  // be of the form without one.
  if (!ReadDate(text, "yyyy-MM-dd HH-mm", 0, date) && !ReadDate(text, "yyyy-MM-dd", 0, date) &&
      !(text.find('/') != text.npos && ReadDate(text, "dd/MM HH:mm", ThisYear(), date)))
    return false;
  // No time zone is applied: the same text gives the same reading as UtcTime and as LocalTime.
  value = Time(date.time_since_epoch());
  return true;
}

}  // namespace

bool TextToValue(std::string_view text, int32_t& value) { return ReadWhole(text, value); }
bool TextToValue(std::string_view text, uint32_t& value) { return ReadWhole(text, value); }
bool TextToValue(std::string_view text, int64_t& value) { return ReadWhole(text, value); }
bool TextToValue(std::string_view text, uint64_t& value) { return ReadWhole(text, value); }
bool TextToValue(std::string_view text, float& value) { return ReadFloating(text, value); }
bool TextToValue(std::string_view text, double& value) { return ReadFloating(text, value); }
bool TextToValue(std::string_view text, engine::UtcTime& value) { return ReadTime(text, value); }
bool TextToValue(std::string_view text, engine::LocalTime& value) { return ReadTime(text, value); }

bool TextToValue(std::string_view text, bool& value) {
  text = engine::Trimmed(text);
  if (engine::SameIgnoringCase(text, "True")) return value = true, true;
  if (engine::SameIgnoringCase(text, "False")) return value = false, true;
  return false;
}

bool TextToValue(std::string_view text, std::string& value) {
  value = text;
  return true;
}

std::string ValueToText(bool value) { return value ? "True" : "False"; }
// fmt writes the shortest digits that read back as the same number, whatever the system's locale.
std::string ValueToText(float value) { return fmt::format("{}", value); }
std::string ValueToText(double value) { return fmt::format("{}", value); }
std::string ValueToText(std::string_view value) { return std::string(value); }
// Fractions of a second are lost; ReadTime takes the result back as a whole number.
std::string ValueToText(engine::UtcTime value) { return ValueToText(TimeUtils::ConvertToUnixTimestamp(value)); }
std::string ValueToText(engine::LocalTime value) { return ValueToText(TimeUtils::ConvertToUnixTimestamp(value)); }

// Stricter than TextToValue: separators, exponents, currency and parentheses all fail.
bool PlainTextToInt(std::string_view text, int32_t& value) {
  text = engine::Trimmed(text);
  // The plus goes only when a digit follows, so that "+-5" does not pass as -5.
  if (text.size() > 1 && text[0] == '+' && IsDigit(text[1])) text.remove_prefix(1);
  int32_t result = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = result;
  return true;
}

}  // namespace Corvane
