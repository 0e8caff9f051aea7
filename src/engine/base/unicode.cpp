/*
 * Converts between UTF-8, UTF-16 and single code points. TakeCharacter decodes and AppendCharacter
 * encodes; the other functions loop over one or both. Damaged input becomes the replacement
 * character instead of an error.
 */
#include "engine/base/unicode.h"

namespace engine {

namespace {

constexpr char32_t Replacement = 0xFFFD;

/// How a character of so many bytes begins, and the least one that needs them.
struct Length {
  unsigned char mask, mark;
  char32_t least;
};
// Indexed by the number of bytes less one.
constexpr Length Lengths[] = {{0x80, 0x00, 0}, {0xE0, 0xC0, 0x80}, {0xF0, 0xE0, 0x800}, {0xF8, 0xF0, 0x10000}};

// Surrogates are halves of UTF-16 pairs and no characters themselves.
bool IsCharacter(char32_t character) { return character < 0xD800 || (character > 0xDFFF && character <= 0x10FFFF); }

}  // namespace

// Cuts the first character off `text`, which must not be empty.
char32_t TakeCharacter(std::string_view& text) {
  auto byte = [&](size_t i) { return (unsigned char)text[i]; };
  for (size_t count = 1; count <= std::size(Lengths) && count <= text.size(); ++count) {
    const auto& [mask, mark, least] = Lengths[count - 1];
    if ((byte(0) & mask) != mark) continue;
    char32_t character = char32_t(byte(0) & ~mask);
    bool whole = true;
    for (size_t i = 1; i < count; ++i) {
      whole = whole && (byte(i) & 0xC0) == 0x80;
      character = character << 6 | (byte(i) & 0x3F);
    }
    // `least` refuses forms longer than needed: C0 80 would decode to 0, which fits in one byte.
    if (!whole || character < least || !IsCharacter(character)) break;
    text.remove_prefix(count);
    return character;
  }
  // Just one byte goes, so that a good character right behind a broken one is not lost.
  text.remove_prefix(1);
  return Replacement;
}

void AppendCharacter(std::string& text, char32_t character) {
  if (!IsCharacter(character)) character = Replacement;
  size_t count = character < 0x80 ? 1 : character < 0x800 ? 2 : character < 0x10000 ? 3 : 4;
  // The first byte carries the length mark and the top bits: 0xE9 becomes C3, then A9.
  text += char(Lengths[count - 1].mark | character >> 6 * (count - 1));
  while (--count > 0) text += char(0x80 | (character >> 6 * (count - 1) & 0x3F));
}

std::string CleanUtf8(std::string_view text) {
  std::string result;
  result.reserve(text.size());
  while (!text.empty()) AppendCharacter(result, TakeCharacter(text));
  return result;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string result;
  while (!text.empty()) {
    char32_t character = TakeCharacter(text);
    if (character >= 0x10000) {
      // 0x1F600 becomes D83D and DE00.
      result += char16_t(0xD800 + ((character - 0x10000) >> 10));
      character = 0xDC00 + (character & 0x3FF);
    }
    result += char16_t(character);
  }
  return result;
}

// The byte order mark decides the encoding and is dropped; without one the bytes are returned
// unchanged.
std::string TextOfFile(std::string_view bytes) {
  if (bytes.starts_with("\xEF\xBB\xBF")) return std::string(bytes.substr(3));
  bool highFirst = bytes.starts_with("\xFE\xFF");
  if (!highFirst && !bytes.starts_with("\xFF\xFE")) return std::string(bytes);
  auto unit = [&](size_t i) {
    return char32_t((unsigned char)bytes[i + !highFirst] << 8 | (unsigned char)bytes[i + highFirst]);
  };
  std::string text;
  // An odd last byte is ignored.
  for (size_t i = 2; i + 1 < bytes.size(); i += 2) {
    char32_t character = unit(i);
    // A surrogate without its partner falls through, and AppendCharacter replaces it.
    if (character >= 0xD800 && character < 0xDC00 && i + 3 < bytes.size() && (unit(i + 2) & 0xFC00) == 0xDC00) {
      character = 0x10000 + ((character & 0x3FF) << 10 | (unit(i + 2) & 0x3FF));
      i += 2;
    }
    AppendCharacter(text, character);
  }
  return text;
}

}  // namespace engine
