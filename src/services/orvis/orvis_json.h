#pragma once

#include <cstdint>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

#include "engine/base/ordered_map.h"

namespace Orvis {

/// Any value that crosses to the publisher's SDK as text. Its objects are the dictionaries of the records here, and
/// keep the order of their keys.
using Value = nlohmann::ordered_json;
using Texts = engine::OrderedMap<std::string, std::string>;

inline Value ValueOf(const std::optional<std::string>& text) { return text ? Value(*text) : Value(); }
Value ValueOf(const Texts& texts);

/// The SDK's own form of JSON.
struct Json {
  /// Null when the text is none, or breaks the grammar. Whole numbers stay whole.
  static Value Deserialize(const std::optional<std::string>& text);
  static std::string Serialize(const Value& value, bool prettyPrint = false);
};

/// A value as text; one that is a text stays as it is, and null is empty.
std::string TextOf(const Value& value);

/// Readers that take a value of another kind by its text. One that is then still none counts as 0 or false.
struct OrvisJSONHelper {
  static int32_t safeGetIntFromDictionary(const Value& dictionary, const char* key, int32_t baseValue);
  static bool safeGetBoolFromDictionary(const Value& dictionary, const char* key, bool baseValue);
  static double safeGetDoubleFromDictionary(const Value& dictionary, const char* key, double baseValue);
  static uint64_t safeGetUnsignedFromDictionary(const Value& dictionary, const char* key, uint64_t baseValue);
  /// Takes texts alone.
  static std::optional<std::string> safeGetTextFromDictionary(const Value& dictionary, const char* key);
};

/// What went wrong in the SDK.
struct OrvisError {
  int32_t Code = 0;
  std::optional<std::string> Description, Domain;

  static OrvisError objectFromDictionary(const Value& dictionary);
  Value ToDictionary() const;
  std::string ToString() const { return "OrvisError: " + Json::Serialize(ToDictionary()); }
};

}  // namespace Orvis
