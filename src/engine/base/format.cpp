/*
 * Fills the numbered placeholders of a pattern in one pass from left to right. FormatAll copies
 * plain text, has ReadPlaceholder take each brace pair apart, and lets the chosen argument write
 * itself through Text, which picks a notation by the form and by the type that is held. A pair
 * that cannot be read, or whose number has no argument, is copied as it stands.
 */
#include "engine/base/format.h"

#include <fmt/format.h>

#include <charconv>
#include <vector>

namespace engine {

namespace {

/// "{1:D2}" without its braces, taken apart.
struct Placeholder {
  size_t number = 0;
  std::string_view form;
};

// "1:D2" gives number 1 and form "D2"; "1" leaves the form empty; "1x" is refused. The form is a
// view into the pattern.
bool ReadPlaceholder(std::string_view text, Placeholder& result) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result.number);
  if (error != std::errc()) return false;
  text.remove_prefix(size_t(end - text.data()));
  if (text.empty()) return true;
  result.form = text.substr(1);
  return text[0] == ':';
}

// The magnitude is taken in unsigned arithmetic, since the lowest int64_t has no positive
// counterpart. The sign does not count as a digit: -7 with two digits is "-07".
std::string WithDigits(int64_t value, size_t digits) {
  std::string text = fmt::format("{}", value < 0 ? 0 - uint64_t(value) : uint64_t(value));
  if (text.size() < digits) text.insert(0, digits - text.size(), '0');
  return value < 0 ? "-" + text : text;
}

std::string WithDecimals(double value, size_t most) {
  std::string text = fmt::format("{:.{}f}", value, most);
  // Without decimals there is no point, and trimming would turn "100" into "1".
  if (most > 0) {
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
  }
  // -0.001 with two decimals is first "-0.00", then "-0".
  return text == "-0" ? "0" : text;
}

}  // namespace

std::string FormatArgument::Text(std::string_view form) const {
  const auto* whole = std::get_if<int64_t>(&held);
  const auto* number = std::get_if<double>(&held);
  if (form.starts_with("D") && whole) {
    size_t digits = 0;
    std::from_chars(form.data() + 1, form.data() + form.size(), digits);
    return WithDigits(*whole, digits);
  }
  if (form.starts_with("0.") && (whole || number))
    return WithDecimals(number ? *number : double(*whole), form.size() - 2);
  return std::visit([](auto value) { return fmt::format("{}", value); }, held);
}

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
  std::string result;
  while (!pattern.empty()) {
    size_t open = pattern.find('{');
    result += pattern.substr(0, open);
    if (open == pattern.npos) break;
    pattern.remove_prefix(open);
    size_t close = pattern.find('}');
    Placeholder placeholder;
    if (close != pattern.npos && ReadPlaceholder(pattern.substr(1, close - 1), placeholder) &&
        placeholder.number < arguments.size()) {
      result += arguments.begin()[placeholder.number].Text(placeholder.form);
      pattern.remove_prefix(close + 1);
    } else {
      // Only the brace is passed over, so a placeholder behind it is still found: "{ {0}" keeps
      // its first brace and fills the second.
      result += '{';
      pattern.remove_prefix(1);
    }
  }
  return result;
}

}  // namespace engine
