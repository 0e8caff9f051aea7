#pragma once

#include <charconv>
#include <cmath>
#include <concepts>
#include <string_view>

#include "engine/base/math.h"

namespace engine {

// Texts that are one value and nothing else. False when they are not that; `value` then stays as it was.

template <std::integral N>
bool ReadNumber(std::string_view text, N& value, int base = 10) {
  N read{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read, base);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = read;
  return true;
}

/// "inf" and "nan" are no numbers here: what is placed or timed by one would be lost.
template <std::floating_point N>
bool ReadNumber(std::string_view text, N& value) {
  N read{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(read)) return false;
  value = read;
  return true;
}

/// #rrggbb or #rrggbbaa
inline bool ReadColor(std::string_view text, Color& value) {
  uint32_t bits = 0;
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9) || !ReadNumber(text.substr(1), bits, 16))
    return false;
  if (text.size() == 7) bits = bits << 8 | 0xff;
  auto part = [&](int shift) { return float(bits >> shift & 0xff) / 255; };
  value = {part(24), part(16), part(8), part(0)};
  return true;
}

}  // namespace engine
