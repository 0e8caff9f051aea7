#pragma once

#include "platform/java/java_object.h"

namespace Corvane {

/// The Java classes of a run by their full names. Methods and fields of a class are its static ones.
class JavaClasses {
 public:
  static JavaClasses& Get();

  void Add(const std::string& name, JavaObject staticMembers) { classes[name] = std::move(staticMembers); }
  /// Throws when there is no such class.
  const JavaObject& Find(const std::string& name) const;

 private:
  std::map<std::string, JavaObject> classes;
};

inline const JavaObject& JavaClass(const std::string& name) { return JavaClasses::Get().Find(name); }

/// The name that Java itself gives to a constructor.
inline const std::string JavaConstructor = "<init>";

template <class... Arguments>
JavaObject NewJavaObject(const std::string& className, Arguments&&... arguments) {
  return JavaClass(className).Call<JavaObject>(JavaConstructor, std::forward<Arguments>(arguments)...);
}

/// The class through which the device runs the game. Its field "currentActivity" is the game's screen as the device
/// knows it.
inline const std::string JavaPlayer = "com.engine.Player";

}  // namespace Corvane
