#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Letters outside ASCII stay as they are, so that names compare the same on every device.
std::string LowerCase(std::string_view text);
bool SameIgnoringCase(std::string_view a, std::string_view b);

/// Without the white space at both ends.
std::string_view Trimmed(std::string_view text);
/// The parts between the separators, empty ones included; a text without any is one part.
std::vector<std::string_view> Split(std::string_view text, char separator);
template <std::same_as<std::string> Temporary>
void Split(Temporary&& text, char separator) = delete;  // The parts would outlive it.
/// The text with every `left` taken out.
std::string Without(std::string_view text, char left);

/// For unordered maps whose texts are looked up without a copy: std::unordered_map<std::string, V, TextHash,
/// std::equal_to<>>.
struct TextHash : std::hash<std::string_view> {
  using is_transparent = void;
};

}  // namespace engine
