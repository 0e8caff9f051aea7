#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Takes the first character off a UTF-8 text that is not empty. Each byte that belongs to none gives U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

/// The text with U+FFFD in place of what is no UTF-8.
std::string CleanUtf8(std::string_view text);
std::u16string ToUtf16(std::string_view text);
/// What a file holds as text: UTF-8, unless a byte-order mark at its beginning says that it is UTF-16.
std::string TextOfFile(std::string_view bytes);

}  // namespace engine
