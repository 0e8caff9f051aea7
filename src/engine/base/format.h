#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace engine {

/// One value for a numbered placeholder.
class FormatArgument {
 public:
  template <class T>
  FormatArgument(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
      held = std::string_view(value ? "True" : "False");
    else if constexpr (std::is_integral_v<T>)
      held = int64_t(value);
    else if constexpr (std::is_floating_point_v<T>)
      held = double(value);
    else
      held = std::string_view(value);
  }

  std::string Text(std::string_view form) const;

 private:
  std::variant<int64_t, double, std::string_view> held;
};

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments);

/// Fills the numbered placeholders of a text that is shown or logged: Format("{0}h {1:D2}m", 3, 7) is "3h 07m".
/// "D2" asks for two digits at least, "0.##" for two decimals at most. What has no argument stays as it is written.
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
  return FormatAll(pattern, {FormatArgument(arguments)...});
}

}  // namespace engine
