#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Corvane {

/// Checksums and conversions of texts.
namespace LangUtils {

/// The checksum's register after one byte.
uint32_t UPDC32(uint8_t octet, uint32_t crc);
/// The CRC-32 of the text's 16-bit characters from the last to the first, each high byte first.
uint32_t CRC32String(std::string_view text);

std::string StringToBase64(std::string_view text);
/// Throws when the text is no Base64.
std::string StringFromBase64(std::string_view text);

}  // namespace LangUtils
}  // namespace Corvane
