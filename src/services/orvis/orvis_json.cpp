/*
 * Reads and writes the JSON exchanged with the SDK and picks typed values out of dictionaries
 * without failing on missing keys. Writing goes through a Writer that walks the value recursively
 * and gathers one text. The number and flag readers first turn a value into text with TextOf, so
 * they accept both 42 and "42".
 */
#include "services/orvis/orvis_json.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/base/json.h"
#include "engine/base/read_text.h"
#include "engine/base/text.h"
#include "engine/base/unicode.h"

namespace Orvis {

namespace {

class Writer {
 public:
  explicit Writer(bool prettyPrint) : prettyPrint(prettyPrint) {}

  // Meant for one use, since the gathered text is moved out. With pretty printing the result
  // begins with a line break, because NewLine runs before the first value.
  std::string Write(const Value& value) {
    NewLine();
    Add(value);
    return std::move(text);
  }

 private:
  void NewLine() {
    if (prettyPrint) text += "\n" + std::string(depth * 4, ' ');
  }

  void Add(const Value& value) {
    if (value.is_string())
      AddText(value.get_ref<const std::string&>());
    else if (value.is_structured())
      AddItems(value);
    else if (value.is_number_float() && std::isfinite(value.get<double>()))
      text += fmt::format("{}", value.get<double>());
    else
      text += value.dump();
  }

  void AddItems(const Value& value) {
    text += value.is_object() ? '{' : '[';
    // The depth grows before the items and shrinks before the closing bracket, which puts the
    // bracket level with the line that opened it.
    ++depth;
    bool first = true;
    for (const auto& [key, item] : value.items()) {
      // The exchange returns true for the first item alone, so a comma comes before each later
      // one.
      if (!std::exchange(first, false)) text += ',';
      NewLine();
      if (value.is_object()) {
        AddText(key);
        text += " : ";
      }
      Add(item);
    }
    --depth;
    // An empty list or object has no break inside and stays "[]" or "{}".
    if (!first) NewLine();
    text += value.is_object() ? '}' : ']';
  }

  void AddText(const std::string& value) {
    // The order must match the letters in the escape text below: a line feed is found at index 4,
    // where that text has 'n', giving "\n".
    static constexpr std::u16string_view special = u"\"\\\b\f\n\r\t";
    text += '"';
    for (const char16_t letter : engine::ToUtf16(value))
      if (const size_t found = special.find(letter); found != special.npos)
        text += {'\\', "\"\\bfnrt"[found]};
      else if (letter >= ' ' && letter <= '~')
        text += char(letter);
      else
        text += fmt::format("\\u{:04x}", unsigned(letter));
    text += '"';
  }

  const bool prettyPrint;
  size_t depth = 0;
  std::string text;
};

// The base value stands in for a missing key alone, not for a value that is there but unreadable.
// A dictionary that is null or no object counts as having no keys.
template <class Number>
Number ReadNumber(const Value& dictionary, const char* key, Number baseValue) {
  const auto found = dictionary.find(key);
  if (found == dictionary.end()) return baseValue;
  Number number = 0;
  engine::ReadNumber(engine::Trimmed(TextOf(*found)), number);
  return number;
}

}  // namespace

Value ValueOf(const Texts& texts) {
  Value dictionary = Value::object();
  for (const auto& [key, text] : texts) dictionary[key] = text;
  return dictionary;
}

// A string comes back without quotes and null as an empty text; anything else comes back as its
// JSON.
std::string TextOf(const Value& value) {
  if (value.is_null()) return "";
  return value.is_string() ? value.get<std::string>() : Json::Serialize(value);
}

// Missing text and broken JSON both give null instead of an exception, so callers check the type
// of what they get.
Value Json::Deserialize(const std::optional<std::string>& text) {
  try {
    return text ? engine::OrderedJsonOf(*text) : Value();
  } catch (const std::exception&) {
    return nullptr;
  }
}

std::string Json::Serialize(const Value& value, bool prettyPrint) { return Writer(prettyPrint).Write(value); }

int32_t OrvisJSONHelper::safeGetIntFromDictionary(const Value& dictionary, const char* key, int32_t baseValue) {
  return ReadNumber(dictionary, key, baseValue);
}

bool OrvisJSONHelper::safeGetBoolFromDictionary(const Value& dictionary, const char* key, bool baseValue) {
  const auto found = dictionary.find(key);
  // A value that is present counts as true only when its text is "true" in any case; 1 or "yes"
  // gives false even if the base value is true.
  return found == dictionary.end() ? baseValue : engine::SameIgnoringCase(engine::Trimmed(TextOf(*found)), "true");
}

double OrvisJSONHelper::safeGetDoubleFromDictionary(const Value& dictionary, const char* key, double baseValue) {
  return ReadNumber(dictionary, key, baseValue);
}

uint64_t OrvisJSONHelper::safeGetUnsignedFromDictionary(const Value& dictionary, const char* key, uint64_t baseValue) {
  return ReadNumber(dictionary, key, baseValue);
}

std::optional<std::string> OrvisJSONHelper::safeGetTextFromDictionary(const Value& dictionary, const char* key) {
  const auto found = dictionary.find(key);
  // Unlike the number readers this converts nothing: a number under the key gives no text.
  if (found == dictionary.end() || !found->is_string()) return std::nullopt;
  return found->get<std::string>();
}

// Uses the same three keys as ToDictionary, so both must change together. A missing code reads as
// 0, and a missing text stays absent.
OrvisError OrvisError::objectFromDictionary(const Value& dictionary) {
  return {.Code = OrvisJSONHelper::safeGetIntFromDictionary(dictionary, "code", 0),
          .Description = OrvisJSONHelper::safeGetTextFromDictionary(dictionary, "description"),
          .Domain = OrvisJSONHelper::safeGetTextFromDictionary(dictionary, "domain")};
}

Value OrvisError::ToDictionary() const {
  return {{"description", ValueOf(Description)}, {"domain", ValueOf(Domain)}, {"code", Code}};
}

}  // namespace Orvis
