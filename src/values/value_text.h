#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/enum_names.h"
#include "engine/time/date_time.h"

namespace Corvane {

/// How values are written as text in save files and configuration, whatever the device's language is.
/// `TextToValue` answers false, and leaves the value alone, when the text is none of its kind.
///
/// Numbers may have white space around them, a sign at either end or parentheses for a negative one, commas between
/// their thousands, a decimal point, an exponent and the currency sign. Whole numbers take a fraction of zeros only.
bool TextToValue(std::string_view text, int32_t& value);
bool TextToValue(std::string_view text, uint32_t& value);
bool TextToValue(std::string_view text, int64_t& value);
bool TextToValue(std::string_view text, uint64_t& value);
bool TextToValue(std::string_view text, float& value);
bool TextToValue(std::string_view text, double& value);
/// "True" or "False", in any letter case.
bool TextToValue(std::string_view text, bool& value);
bool TextToValue(std::string_view text, std::string& value);
/// Whole seconds since 1970, or "2024-12-31 23-59", "2024-12-31" or "31/12 23:59" (of this year).
bool TextToValue(std::string_view text, engine::UtcTime& value);
bool TextToValue(std::string_view text, engine::LocalTime& value);

std::string ValueToText(std::integral auto value) { return std::to_string(value); }
std::string ValueToText(bool value);
std::string ValueToText(float value);
std::string ValueToText(double value);
std::string ValueToText(std::string_view value);
inline std::string ValueToText(const char* value) { return value; }
std::string ValueToText(engine::UtcTime value);
std::string ValueToText(engine::LocalTime value);

/// Enumerations are written by name.
template <class E>
  requires std::is_enum_v<E>
bool TextToValue(std::string_view text, E& value) {
  return engine::ReadEnum(text, value);
}
template <class E>
  requires std::is_enum_v<E>
std::string ValueToText(E value) {
  return engine::EnumName(value);
}

/// The plain form of a whole number: digits with at most a sign in front, and white space around them.
bool PlainTextToInt(std::string_view text, int32_t& value);

}  // namespace Corvane
