/*
 * Replaces each function in the table of fixed results with one that writes its call to a
 * transcript and then answers. A test sets `answers` or `failing` beforehand, runs the game's
 * code, and compares what TakeCalls returns. The functions keep a pointer to this object, so it
 * must live as long as they may be called.
 */
#pragma once

#include <string>

#include "platform/ios/ios_functions.h"

namespace Corvane {

/// Takes the place of the SDK's functions: notes each call, and answers with their fixed results unless the test says
/// otherwise.
class ScriptedIos {
 public:
  ScriptedIos() {
    for (const auto& [className, functions] : IosFunctions::FixedResults())
      for (const auto& [name, fixed] : functions)
        IosFunctions::Get().Add(className, name, [this, name = name, fixed = fixed](const IosArguments& given) {
          // Calls are parted by line breaks: f with 1, then g with a null text, give "f 1\ng
          // null".
          calls += (calls.empty() ? "" : "\n") + name;
          for (const IosValue& argument : given) calls += " " + TextOf(argument);
          // A failing call is still noted, but leaves `last` as it was.
          if (failing) throw std::runtime_error("the SDK has failed");
          last = given;
          // Answers go by function name alone, whatever the class.
          const auto found = answers.find(name);
          return found == answers.end() ? fixed : found->second;
        });
  }
  std::string TakeCalls() { return std::exchange(calls, {}); }

  std::map<std::string, IosValue> answers;
  IosArguments last;  ///< What was handed over last.
  bool failing = false;

 private:
  static std::string TextOf(const IosValue& value) {
    return std::visit(
        [](const auto& held) -> std::string {
          using Held = std::decay_t<decltype(held)>;
          if constexpr (std::is_same_v<Held, std::monostate>)
            return "nothing";
          else if constexpr (std::is_same_v<Held, IosText>)
            return held.value_or("null");
          else if constexpr (std::is_same_v<Held, IosHandle>)
            return held ? "object" : "null";
          else if constexpr (std::is_same_v<Held, IosFunction>)
            return "function";
          else
            return fmt::format("{}", held);
        },
        static_cast<const IosValue::variant&>(value));
  }

  std::string calls;
};

}  // namespace Corvane
