#pragma once

#include <algorithm>
#include <type_traits>
#include <vector>

#include "engine/base/enum_names.h"
#include "services/orvis/orvis_json.h"

namespace Orvis {

/// How a field of type `T` stands in a dictionary. What is written as null is left out there.
template <class T>
struct RecordField {  // Numbers, flags, and enumerations, by their names.
  static Value Write(T value) {
    if constexpr (std::is_enum_v<T>)
      return engine::EnumName(value);
    else
      return value;
  }
  static T Read(const Value& dictionary, const char* key, int32_t baseValue) {
    if constexpr (std::is_same_v<T, bool>)
      return OrvisJSONHelper::safeGetBoolFromDictionary(dictionary, key, baseValue != 0);
    else if constexpr (std::is_floating_point_v<T>)
      return T(OrvisJSONHelper::safeGetDoubleFromDictionary(dictionary, key, baseValue));
    else if constexpr (std::is_same_v<T, uint64_t>)
      return OrvisJSONHelper::safeGetUnsignedFromDictionary(dictionary, key, uint64_t(baseValue));
    else
      return T(OrvisJSONHelper::safeGetIntFromDictionary(dictionary, key, baseValue));
  }
};

template <>
struct RecordField<std::optional<std::string>> {
  static Value Write(const std::optional<std::string>& text) { return ValueOf(text); }
  static std::optional<std::string> Read(const Value& dictionary, const char* key, int32_t) {
    return OrvisJSONHelper::safeGetTextFromDictionary(dictionary, key);
  }
};

template <>
struct RecordField<std::optional<std::vector<std::string>>> {
  using Texts = std::optional<std::vector<std::string>>;
  static Value Write(const Texts& texts) { return texts ? Value(*texts) : Value(); }
  /// A list counts when all of it is texts.
  static Texts Read(const Value& dictionary, const char* key, int32_t) {
    const Value found = dictionary.value(key, Value());
    const bool isTexts = found.is_array() && std::ranges::all_of(found, &Value::is_string);
    return isTexts ? Texts(found.get<std::vector<std::string>>()) : std::nullopt;
  }
};

/// A record that crosses to the SDK as a dictionary. It names its keys once, in the order in which they are written,
/// each with what a missing number counts as:
///   static void Keys(auto&& keys) { keys("name", &Leaderboard::Name), keys("socialId", &Leaderboard::SocialId, -1); }
template <class Record>
struct OrvisRecord {
  /// None unless it is a dictionary.
  static std::optional<Record> objectFromDictionary(const Value& dictionary) {
    if (!dictionary.is_object()) return std::nullopt;
    Record record;
    Record::Keys([&]<class T>(const char* key, T Record::* field, int32_t baseValue = 0) {
      record.*field = RecordField<T>::Read(dictionary, key, baseValue);
    });
    return record;
  }

  Value ToDictionary() const {
    Value dictionary = Value::object();
    Record::Keys([&]<class T>(const char* key, T Record::* field, int32_t = 0) {
      Value value = RecordField<T>::Write(static_cast<const Record&>(*this).*field);
      if (!value.is_null()) dictionary[key] = std::move(value);
    });
    return dictionary;
  }

  std::string ToString() const { return Json::Serialize(static_cast<const Record&>(*this).ToDictionary(), true); }
};

// A record within a record, and any dictionary, are written as JSON but read as dictionaries.

template <class Record>
  requires std::is_base_of_v<OrvisRecord<Record>, Record>
struct RecordField<std::optional<Record>> {
  static Value Write(const std::optional<Record>& record) {
    return record ? Value(Json::Serialize(record->ToDictionary())) : Value();
  }
  static std::optional<Record> Read(const Value& dictionary, const char* key, int32_t) {
    return Record::objectFromDictionary(dictionary.value(key, Value()));
  }
};

template <>
struct RecordField<Value> {
  static Value Write(const Value& held) { return held.is_null() ? Value() : Value(Json::Serialize(held)); }
  static Value Read(const Value& dictionary, const char* key, int32_t) {
    Value found = dictionary.value(key, Value());
    return found.is_object() ? found : Value();
  }
};

}  // namespace Orvis
