/*
 * Implements the SDK's containers as tables of lambdas, which the constructors put into `methods`.
 * These lambdas refer to the object's own members, so an object must not be copied or moved once
 * built; callers share it through a pointer. In a map, `JsonOf` converts what comes in and
 * `ObjectOf` what goes out.
 */
#include "platform/orvis/local_values.h"

#include "engine/base/json.h"

namespace Corvane {

LocalList::LocalList(JavaArguments given) : items(std::move(given)) {
  // `get` throws for an index out of range, also for -1, which turns into a huge `size_t`.
  methods = {{"size", [this](const JavaArguments&) { return JavaValue(int32_t(items.size())); }},
             {"get", [this](const JavaArguments& at) { return items.at(size_t(std::get<int32_t>(at.at(0)))); }},
             {"add", [this](const JavaArguments& item) { return items.push_back(item.at(0)), JavaValue(true); }}};
}

static LocalMap::Json JsonOf(const JavaValue& value) {
  return std::visit(
      [](const auto& held) -> LocalMap::Json {
        using Held = std::decay_t<decltype(held)>;
        // A nested map is parsed from its text, so it is stored as an object and not as a quoted
        // string. A null object becomes JSON null.
        if constexpr (std::is_same_v<Held, std::monostate>)
          return nullptr;
        else if constexpr (std::is_same_v<Held, JavaObject>)
          return held ? engine::OrderedJsonOf(held.template Call<std::string>("asJsonString")) : LocalMap::Json();
        else
          return held;
      },
      value);
}

/// Java's object for a value, of which only its text counts.
static JavaValue ObjectOf(const LocalMap::Json& json) {
  // A string is given without JSON's quotes, while 1.5 becomes "1.5".
  if (json.is_null()) return {};
  return JavaClassOf({{"toString", Always(json.is_string() ? json.get<std::string>() : json.dump())}});
}

LocalMap::LocalMap(Json given) : values(std::move(given)) {
  const auto put = [this](const JavaArguments& entry) {
    values[std::get<std::string>(entry.at(0))] = JsonOf(entry.at(1));
    return JavaValue();
  };
  const auto text = [this](const JavaArguments&) { return JavaValue(values.dump()); };
  methods = {{"asJsonString", text}, {"toString", text}};
  for (const char* name : {"addObject", "putInt", "putString", "putBoolean", "putFloat", "putBundle"})
    methods[name] = put;
  // A key that is absent reads as null, and so gives an empty value.
  methods["objectForKey"] = [this](const JavaArguments& key) {
    return ObjectOf(values.value(std::get<std::string>(key.at(0)), Json()));
  };
}

JavaObject LocalMap::OfText(const std::string& json) { return std::make_shared<LocalMap>(engine::OrderedJsonOf(json)); }

LocalRecord::LocalRecord(Fields properties, std::initializer_list<const char*> ignored) {
  fields = std::move(properties);
  for (const char* method : ignored) methods[method] = Always({});
  // Both lambdas refer to the entry in `fields`, so a getter sees what the setter stored.
  for (auto& [name, value] : fields) {
    methods["get" + name] = [&value](const JavaArguments&) { return value; };
    methods["set" + name] = [&value](const JavaArguments& given) { return value = given.at(0), JavaValue(); };
  }
}

}  // namespace Corvane
