#pragma once

#include "platform/java/java_object.h"

namespace Corvane {

/// The Java classes of a run by their full names. Calls on a class are those of its static methods.
class JavaClasses {
 public:
  static JavaClasses& Get();

  void Add(const std::string& name, JavaObject staticMethods) { classes[name] = std::move(staticMethods); }
  /// Throws when there is no such class.
  const JavaObject& Find(const std::string& name) const;

 private:
  std::map<std::string, JavaObject> classes;
};

inline const JavaObject& JavaClass(const std::string& name) { return JavaClasses::Get().Find(name); }

/// The class through which the device runs the game, and the game's screen as the device knows it.
inline const std::string JavaPlayer = "com.engine.Player";
JavaObject CurrentActivity();

}  // namespace Corvane
