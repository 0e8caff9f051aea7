#include "services/orvis/orvis_helper.h"

namespace Orvis {

std::optional<std::string> OrvisHelper::androidToStringMethod(const JavaObject& object) {
  return object ? object.Call<std::optional<std::string>>("toString") : "";
}

JavaObject OrvisHelper::dictionaryToOrvisMap(const std::optional<Texts>& dictionary) {
  if (!dictionary) return {};
  JavaObject map = New("OrvisMap");
  for (const auto& [key, value] : *dictionary) map.Call("addObject", key, value);
  return map;
}

OrvisAndroidBundle OrvisHelper::dictionaryToBundle(const Value& dictionary) {
  OrvisAndroidBundle bundle;
  for (const auto& [key, value] : dictionary.items())
    if (value.is_number_integer())
      bundle.putInt(key, value.get<int32_t>());
    else if (value.is_number_float())
      bundle.putFloat(key, value.get<float>());
    else if (value.is_boolean())
      bundle.putBoolean(key, value.get<bool>());
    else if (value.is_string())
      bundle.putString(key, value.get<std::string>());
  return bundle;
}

OrvisError OrvisHelper::androidErrorToEngine(const JavaObject& error) {
  std::string package = Corvane::OrvisPackage;
  package.pop_back();  // The point before a class.
  return {.Code = error.Call<int32_t>("getErrorCode"),
          .Description = error.Call<std::string>("getErrorText"),
          .Domain = package};
}

}  // namespace Orvis
