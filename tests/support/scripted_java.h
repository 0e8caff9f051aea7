#pragma once

#include <map>
#include <string>

#include "platform/java/java_classes.h"

namespace Corvane {

/// Takes the place of a class or object of the SDK: notes each call, and answers as the test says.
class ScriptedJava : public JavaTarget {
 public:
  JavaValue Call(const std::string& method, const JavaArguments& arguments) override {
    std::string call = method;
    for (const JavaValue& argument : arguments) call += " " + TextOf(argument);
    calls += (calls.empty() ? "" : "\n") + call;
    for (const JavaValue& argument : arguments)
      if (const auto* object = std::get_if<JavaObject>(&argument)) last = *object;
    if (failing) throw std::runtime_error("the SDK has failed");
    const auto found = answers.find(method);
    return found == answers.end() ? JavaValue() : found->second;
  }
  std::string TakeCalls() { return std::exchange(calls, {}); }

  std::map<std::string, JavaValue> answers;
  JavaObject last;  ///< The object that was handed over last.
  bool failing = false;

 private:
  static std::string TextOf(const JavaValue& value) {
    return std::visit(
        [](const auto& held) -> std::string {
          using Held = std::decay_t<decltype(held)>;
          if constexpr (std::is_same_v<Held, std::monostate>)
            return "null";
          else if constexpr (std::is_same_v<Held, JavaObject>)
            return held ? "object" : "null";
          else
            return fmt::format("{}", held);
        },
        value);
  }

  std::string calls;
};

}  // namespace Corvane
