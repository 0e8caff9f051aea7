#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/read_text.h"
#include "engine/base/text.h"

namespace engine {

/// The enumerators from -1 to 62, with the names that the compiler has for them.
template <class E>
class Enumerators {
 public:
  constexpr Enumerators() : Enumerators(Written(std::make_integer_sequence<int, most>())) {}

  constexpr const auto* begin() const { return found; }
  constexpr const auto* end() const { return found + count; }
  constexpr size_t size() const { return count; }

 private:
  static constexpr int most = 64;

  template <int... numbers>
  static constexpr std::string_view Written(std::integer_sequence<int, numbers...>) {
    return List<E(numbers - 1)...>();
  }
  /// Ends with "<Stage::FAST, Stage::SLOW, (Stage)2>]".
  template <E... values>
  static constexpr std::string_view List() {
    return __PRETTY_FUNCTION__;
  }

  constexpr explicit Enumerators(std::string_view list) {
    list.remove_prefix(list.rfind('<') + 1);
    for (int number = -1; number < most - 1; ++number) {
      std::string_view name = list.substr(0, list.find_first_of(",>"));
      list.remove_prefix(name.size() + 2);
      name.remove_prefix(name.find_last_of(":)-") + 1);
      if (name.front() > '9') found[count++] = {name, E(number)};
    }
  }

  std::pair<std::string_view, E> found[most];
  size_t count = 0;
};

/// The names of an enumeration, each with its value. A table of its own says what differs from the enumerators:
///   template <> struct EnumNames<Stage> { static constexpr std::pair<const char*, Stage> names[] = {{"fast", …}}; };
template <class E>
struct EnumNames {
  static constexpr Enumerators<E> names;
};

/// The member's name, or its number when it has none.
template <class E>
std::string EnumName(E value) {
  for (const auto& [name, one] : EnumNames<E>::names)
    if (one == value) return std::string(name);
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
