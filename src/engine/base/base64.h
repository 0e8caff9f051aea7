#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The standard Base64 text, with padding and without line breaks.
std::string ToBase64(std::string_view bytes);
/// Nothing when the text is no Base64. White space in it does not count.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace engine
