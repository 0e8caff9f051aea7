#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace Corvane {

class JavaTarget;

/// A handle to an object that the publisher's SDK knows: one of its own, or one of the game's that it calls back.
/// Methods are called by name; a missing one, or a result of another kind than asked for, throws.
class JavaObject {
 public:
  JavaObject() = default;
  JavaObject(std::shared_ptr<JavaTarget> target) : target(std::move(target)) {}
  explicit operator bool() const { return target != nullptr; }

  template <class Result = void, class... Arguments>
  Result Call(const std::string& method, Arguments&&... arguments) const;

 private:
  std::shared_ptr<JavaTarget> target;
};

/// What crosses between the game and the SDK; the first one is null.
using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, float, std::string, JavaObject>;
using JavaArguments = std::vector<JavaValue>;

/// An object with its methods by name. It may be called on any thread.
class JavaTarget {
 public:
  using Method = std::function<JavaValue(const JavaArguments&)>;

  JavaTarget() = default;
  explicit JavaTarget(std::map<std::string, Method> methods) : methods(std::move(methods)) {}
  virtual ~JavaTarget() = default;

  JavaValue Call(const std::string& method, const JavaArguments& arguments) const {
    auto found = methods.find(method);
    if (found == methods.end()) throw std::runtime_error(fmt::format("there is no Java method \"{}\"", method));
    return found->second(arguments);
  }

 protected:
  std::map<std::string, Method> methods;
};

template <class Result, class... Arguments>
Result JavaObject::Call(const std::string& method, Arguments&&... arguments) const {
  if (!target) throw std::runtime_error(fmt::format("the Java method \"{}\" was called on null", method));
  JavaValue value = target->Call(method, {JavaValue(std::forward<Arguments>(arguments))...});
  if constexpr (!std::is_void_v<Result>) {
    if (Result* result = std::get_if<Result>(&value)) return std::move(*result);
    throw std::runtime_error(fmt::format("the Java method \"{}\" gave a result of another kind", method));
  }
}

}  // namespace Corvane
