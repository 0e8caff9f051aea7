/*
 * Computes table-driven CRC-32 sums over UTF-16 text and converts text to and from Base64, where
 * decoded bytes pass through a UTF-8 clean-up before they are returned.
 */
#include "values/lang_utils.h"

#include <array>

#include "engine/base/base64.h"
#include "engine/base/unicode.h"

namespace Corvane::LangUtils {

namespace {

// Entry i is what eight single-bit shifts make of i, so UPDC32 needs one lookup for a whole byte.
constexpr std::array<uint32_t, 256> Table = [] {
  std::array<uint32_t, 256> table{};
  for (uint32_t i = 0; i < table.size(); ++i) {
    uint32_t value = i;
    for (int bit = 0; bit < 8; ++bit) value = value >> 1 ^ (value & 1 ? 0xEDB88320 : 0);
    table[i] = value;
  }
  return table;
}();

}  // namespace

uint32_t UPDC32(uint8_t octet, uint32_t crc) { return Table[(octet ^ crc) & 0xFF] ^ crc >> 8; }

uint32_t CRC32String(std::string_view text) {
  std::u16string characters = engine::ToUtf16(text);
  uint32_t crc = 0xFFFFFFFF;
  // The inner call runs first and takes the high byte: "AB" feeds 00 42 00 41.
  for (auto character = characters.rbegin(); character != characters.rend(); ++character)
    crc = UPDC32(uint8_t(*character), UPDC32(uint8_t(*character >> 8), crc));
  return ~crc;
}

std::string StringToBase64(std::string_view text) { return engine::ToBase64(text); }

std::string StringFromBase64(std::string_view text) {
  std::optional<std::string> bytes = engine::FromBase64(text);
  if (!bytes) throw std::invalid_argument("the text is no Base64");
  return engine::CleanUtf8(*bytes);
}

}  // namespace Corvane::LangUtils
