/*
 * Turns bytes into Base64 and back in groups of three bytes and four letters, gathered in one
 * integer. Decoding uses a table made from the alphabet at compile time and gives up at the first
 * misplaced letter.
 */
#include "engine/base/base64.h"

#include <array>
#include <cstdint>

namespace engine {

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr std::array<int8_t, 256> Values = [] {
  std::array<int8_t, 256> values{};
  values.fill(-1);
  // Letters outside the alphabet keep -1, "=" among them, which the decoder handles apart.
  for (size_t i = 0; i < Alphabet.size(); ++i) values[(unsigned char)Alphabet[i]] = int8_t(i);
  return values;
}();

bool IsBlank(char letter) { return letter == ' ' || (letter >= '\t' && letter <= '\r'); }

}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    std::string_view group = bytes.substr(i, 3);
    uint32_t bits = 0;
    for (size_t k = 0; k < 3; ++k) bits = bits << 8 | (k < group.size() ? (unsigned char)group[k] : 0);
    // A group of n bytes gives n + 1 letters, the rest is padding: "M" becomes "TQ==".
    for (size_t k = 0; k < 4; ++k) text += k <= group.size() ? Alphabet[bits >> (18 - 6 * k) & 63] : '=';
  }
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t bits = 0;
  size_t letters = 0, padding = 0;
  for (char letter : text) {
    if (IsBlank(letter)) continue;
    int value = Values[(unsigned char)letter];
    bool pad = letter == '=';
    // Padding may stand only third or fourth in a group, and no letter may follow it.
    if (pad ? letters % 4 < 2 : value < 0 || padding > 0) return {};
    padding += pad;
    bits = bits << 6 | uint32_t(pad ? 0 : value);
    if (++letters % 4 > 0) continue;
    // Each "=" takes one byte away, so "TQ==" gives just "M".
    for (size_t k = 0; k + padding < 3; ++k) bytes += char(bits >> (16 - 8 * k));
  }
  if (letters % 4 > 0 || padding > 2) return {};
  return bytes;
}

}  // namespace engine
