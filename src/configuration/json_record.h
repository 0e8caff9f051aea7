#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

namespace Corvane {

/// A record that is read from JSON lists its fields with their exact names there:
///   static constexpr auto JsonFields = std::tuple(JsonField("Id", &Slot::id), JsonField("StartTime",
///   &Slot::startTime));
/// What the text lacks keeps its default, what the record does not know is passed over, and what is of another kind is
/// logged with its place in the text and passed over too.
template <class Record, class Value>
struct JsonField {
  const char* name;
  Value Record::* member;

  constexpr JsonField(const char* name, Value Record::* member) : name(name), member(member) {}
};

/// Where in a text a value stands, such as "Configs/Upgrades: CitiesList[0].CityId".
struct JsonPlace {
  const JsonPlace* within;
  std::string name;

  std::string Text() const { return (within ? within->Text() : "") + name; }
  void ReportWrong(const char* expected, const nlohmann::json& found) const;
};

/// Null when the text is no JSON object, which is logged.
nlohmann::json ParseJson(const std::string& text, const std::string& file);

template <class T>
void ReadJson(const nlohmann::json& json, T& value, const JsonPlace& place) {
  if constexpr (requires { T::JsonFields; }) {
    if (!json.is_object()) return place.ReportWrong("an object", json);
    auto read = [&](const auto& field) {
      if (auto found = json.find(field.name); found != json.end())
        ReadJson(*found, value.*field.member, {&place, std::string(place.within ? "." : " ") + field.name});
    };
    std::apply([&](const auto&... fields) { (read(fields), ...); }, T::JsonFields);
  } else if constexpr (std::is_same_v<T, bool>) {
    json.is_boolean() ? void(value = json.get<bool>()) : place.ReportWrong("true or false", json);
  } else if constexpr (std::is_integral_v<T>) {
    json.is_number_integer() ? void(value = json.get<T>()) : place.ReportWrong("a whole number", json);
  } else if constexpr (std::is_floating_point_v<T>) {
    json.is_number() ? void(value = json.get<T>()) : place.ReportWrong("a number", json);
  } else if constexpr (std::is_same_v<T, std::string>) {
    json.is_string() ? void(value = json.get<std::string>()) : place.ReportWrong("a text", json);
  } else {
    if (!json.is_array()) return place.ReportWrong("a list", json);
    value.clear();
    for (const nlohmann::json& item : json)
      ReadJson(item, value.emplace_back(), {&place, "[" + std::to_string(value.size() - 1) + "]"});
  }
}

}  // namespace Corvane
