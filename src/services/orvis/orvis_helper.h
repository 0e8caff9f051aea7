#pragma once

#include <functional>
#include <vector>

#include "engine/system/main_thread.h"
#include "platform/java/java_classes.h"
#include "platform/orvis/local_sdk.h"
#include "services/orvis/orvis_json.h"

namespace Orvis {

using Corvane::JavaArguments;
using Corvane::JavaObject;
using Corvane::JavaValue;
using Corvane::JavaValueAs;

/// What the SDK calls back, on threads of its own. The game may be over by then, so each keeps what it needs.
using JavaListeners = std::map<std::string, std::function<void(const JavaArguments&)>>;
JavaObject Proxy(const JavaListeners& methods);
/// For a request that ends once: only the first call counts.
JavaObject OnceProxy(JavaListeners methods);
/// A text that the SDK gave; empty for null.
inline std::string JavaTextOf(const JavaValue& given) {
  return JavaValueAs<std::optional<std::string>>(given, "text").value_or("");
}

/// Brings what the SDK says on its own threads to the main thread.
struct OrvisDoOnMainThread {
  static void Execute(std::function<void()> action) { engine::MainThread::Post(std::move(action)); }
};

/// The device's record of named values.
class OrvisAndroidBundle {
 public:
  void putInt(const std::string& key, int32_t value) { nativeBundle.Call("putInt", key, value); }
  void putString(const std::string& key, const std::string& value) { nativeBundle.Call("putString", key, value); }
  void putBoolean(const std::string& key, bool value) { nativeBundle.Call("putBoolean", key, value); }
  void putFloat(const std::string& key, float value) { nativeBundle.Call("putFloat", key, value); }
  void putBundle(const std::string& key, const OrvisAndroidBundle& value) {
    nativeBundle.Call("putBundle", key, value.nativeBundle);
  }
  const JavaObject& getNativeObject() const { return nativeBundle; }

 private:
  JavaObject nativeBundle = Corvane::NewJavaObject("android.os.Bundle");
};

/// What all calls to the SDK have in common.
struct OrvisHelper {
  /// A class of the SDK.
  static const JavaObject& Class(const std::string& name) { return Corvane::JavaClass(Corvane::OrvisPackage + name); }
  template <class... Arguments>
  static JavaObject New(const std::string& name, Arguments&&... arguments) {
    return Corvane::NewJavaObject(Corvane::OrvisPackage + name, std::forward<Arguments>(arguments)...);
  }

  static JavaObject getCurrentActivity() {
    return Corvane::JavaClass(Corvane::JavaPlayer).Get<JavaObject>("currentActivity");
  }
  /// Empty for null.
  static std::optional<std::string> androidToStringMethod(const JavaObject& object);

  template <class Transform>
  static auto androidObjectListToEngine(const JavaObject& list, const Transform& transform) {
    std::vector<decltype(transform(JavaObject()))> result;
    const auto size = list.Call<int32_t>("size");
    for (int32_t i = 0; i < size; ++i) result.push_back(transform(list.Call<JavaObject>("get", i)));
    return result;
  }
  template <class List, class Transform>
  static JavaObject engineListToAndroidList(const List& list, const Transform& transform) {
    JavaObject result = New("OrvisList");
    for (const auto& item : list) result.Call("add", transform(item));
    return result;
  }

  static JavaObject jsonStringToOrvisMap(const std::string& json) {
    return Class("OrvisJson").Call<JavaObject>("mapWithString", json);
  }
  static JavaObject dictionaryToOrvisMap(const std::optional<Texts>& dictionary);
  /// Numbers, flags and texts; the rest is left out.
  static OrvisAndroidBundle dictionaryToBundle(const Value& dictionary);
  static OrvisError androidErrorToEngine(const JavaObject& error);
};

}  // namespace Orvis
