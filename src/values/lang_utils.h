#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_set>

#include "engine/base/ordered_map.h"
#include "values/value_text.h"

namespace Corvane {

/// Checksums and conversions of texts, and helpers for dictionaries of counts.
namespace LangUtils {

/// The checksum's register after one byte.
uint32_t UPDC32(uint8_t octet, uint32_t crc);
/// The CRC-32 of the text's 16-bit characters from the last to the first, each high byte first.
uint32_t CRC32String(std::string_view text);

std::string StringToBase64(std::string_view text);
/// Throws when the text is no Base64.
std::string StringFromBase64(std::string_view text);

/// Numbers in any form; 0 when there is none.
inline bool SafeParseInt(std::string_view text, int& result) { return result = 0, TextToValue(text, result); }
inline bool SafeParseFloat(std::string_view text, float& result) { return result = 0, TextToValue(text, result); }

/// Adds to the key's amount, from 0 when the key is new.
template <class K>
void UpdateOrAdd(engine::OrderedMap<K, int>& dictionary, const K& key, int value) {
  dictionary[key] += value;
}
template <class K, class V>
V GetFromDict(const engine::OrderedMap<K, V>& dictionary, const K& key, V def) {
  const V* found = dictionary.Find(key);
  return found ? *found : def;
}
template <class K, class V, class F>
V& GetOrCreateFromDict(engine::OrderedMap<K, V>& dictionary, const K& key, F factory) {
  if (!dictionary.Contains(key)) dictionary.Add(key, factory());
  return dictionary[key];
}

template <class Sequence>
bool HasDuplicates(const Sequence& sequence) {
  std::unordered_set<typename Sequence::value_type> seen;
  for (const auto& item : sequence)
    if (!seen.insert(item).second) return true;
  return false;
}

}  // namespace LangUtils
}  // namespace Corvane
