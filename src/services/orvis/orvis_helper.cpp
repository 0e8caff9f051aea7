/*
 * Converts between the game's values and the SDK's Java objects, and builds the Java proxies
 * through which the SDK calls back. One-time proxies are ordinary ones whose handlers share a
 * flag, so both kinds run their handlers under the same guard.
 */
#include "services/orvis/orvis_helper.h"

#include <atomic>

#include "engine/base/log.h"

namespace Orvis {

JavaObject Proxy(const JavaListeners& methods) {
  Corvane::JavaTarget::Methods all;
  for (const auto& [name, method] : methods)
    all[name] = [name, method](const JavaArguments& given) {
      // The handler runs guarded, with the callback's name supplied for the message; Java gets an
      // empty value back in any case where the guard returns.
      engine::Guarded([&] { method(given); }, [&] { return "while the SDK called " + name; });
      return JavaValue();
    };
  return std::make_shared<Corvane::JavaTarget>(std::move(all));
}

JavaObject OnceProxy(JavaListeners methods) {
  // One flag serves all names of the proxy: after a "result", a call under another name is dropped
  // too. It is atomic because calls may come on different threads.
  const auto answered = std::make_shared<std::atomic_flag>();
  for (auto& [name, method] : methods)
    method = [answered, method](const JavaArguments& given) {
      // The flag is set before the handler runs, so a handler that throws has still used up the
      // one answer.
      if (!answered->test_and_set()) method(given);
    };
  return Proxy(methods);
}

std::optional<std::string> OrvisHelper::androidToStringMethod(const JavaObject& object) {
  // A null object gives an empty text, while a null from toString gives no text at all.
  return object ? object.Call<std::optional<std::string>>("toString") : "";
}

JavaObject OrvisHelper::dictionaryToOrvisMap(const std::optional<Texts>& dictionary) {
  // No dictionary becomes a null Java object; an empty dictionary becomes an empty map.
  if (!dictionary) return {};
  JavaObject map = New("OrvisMap");
  for (const auto& [key, value] : *dictionary) map.Call("addObject", key, value);
  return map;
}

OrvisAndroidBundle OrvisHelper::dictionaryToBundle(const Value& dictionary) {
  OrvisAndroidBundle bundle;
  for (const auto& [key, value] : dictionary.items())
    if (value.is_number_integer() && value == value.get<int32_t>())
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
  OrvisError told;
  told.Domain = package;
  // A null error still names the domain; code and description keep their defaults.
  if (!error) return told;
  told.Code = error.Call<int32_t>("getErrorCode");
  told.Description = error.Call<std::optional<std::string>>("getErrorText");
  return told;
}

}  // namespace Orvis
