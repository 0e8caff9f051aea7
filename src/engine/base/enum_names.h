#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/read_text.h"
#include "engine/base/text.h"

namespace engine {

/// The names of an enumeration, each with its value:
///   template <> struct EnumNames<Stage> { static constexpr std::pair<const char*, Stage> names[] = {{"FAST", …}}; };
template <class E>
struct EnumNames;

/// The member's name, or its number when it has none.
template <class E>
std::string EnumName(E value) {
  for (const auto& [name, one] : EnumNames<E>::names)
    if (one == value) return name;
  return std::to_string(std::underlying_type_t<E>(value));
}

enum class Letters { Exact, AnyCase };

/// Finds the member that a text names or whose number it gives; otherwise false, and `value` stays.
template <class E>
bool ReadEnum(std::string_view text, E& value, Letters letters = Letters::Exact) {
  text = Trimmed(text);
  for (const auto& [name, one] : EnumNames<E>::names)
    if (text == name || (letters == Letters::AnyCase && SameIgnoringCase(text, name))) return value = one, true;
  std::underlying_type_t<E> number{};
  if (!ReadNumber(text, number)) return false;
  for (const auto& [name, one] : EnumNames<E>::names)
    if (one == E(number)) return value = one, true;
  return false;
}

}  // namespace engine
