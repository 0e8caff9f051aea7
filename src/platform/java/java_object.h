#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace Corvane {

class JavaTarget;

/// A handle to a class or object that the publisher's SDK knows: one of its own, or one of the game's that it calls
/// back. Methods and fields go by name; a missing one, or a value of another kind than asked for, throws.
class JavaObject {
 public:
  JavaObject() = default;  ///< Null.
  template <class T>
  JavaObject(std::shared_ptr<T> target) : target(std::move(target)) {}
  explicit operator bool() const { return target != nullptr; }

  /// A text that may be null is asked for as `std::optional<std::string>`.
  template <class Result = void, class... Arguments>
  Result Call(const std::string& method, Arguments&&... arguments) const;
  template <class Value>
  Value Get(const std::string& field) const;
  template <class Value>
  void Set(const std::string& field, Value&& value) const;

 private:
  JavaTarget& Target(const std::string& asked) const {
    if (!target) throw std::runtime_error(fmt::format("the Java member \"{}\" was asked of null", asked));
    return *target;
  }

  std::shared_ptr<JavaTarget> target;
};

/// What crosses between the game and the SDK. The first one is null, and so is an empty object.
using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, float, std::string, JavaObject>;
using JavaArguments = std::vector<JavaValue>;

template <class T>
constexpr bool IsJavaText = std::is_same_v<T, std::optional<std::string>>;

template <class T>
JavaValue JavaValueOf(T&& value) {
  if constexpr (IsJavaText<std::remove_cvref_t<T>>)
    return value ? JavaValue(*std::forward<T>(value)) : JavaValue();
  else
    return JavaValue(std::forward<T>(value));
}

/// Reads a result, a field or an argument; `member` is what it came from.
template <class T>
T JavaValueAs(const JavaValue& value, const std::string& member) {
  const JavaObject* object = std::get_if<JavaObject>(&value);
  const bool isNull = std::holds_alternative<std::monostate>(value) || (object && !*object);
  if constexpr (IsJavaText<T>) {
    if (isNull) return std::nullopt;
    return JavaValueAs<std::string>(value, member);
  } else {
    if constexpr (std::is_same_v<T, JavaObject>)
      if (isNull) return {};
    if (const T* held = std::get_if<T>(&value)) return *held;
    throw std::runtime_error(fmt::format("the Java member \"{}\" is of another kind", member));
  }
}

/// An object with its methods and fields by name. Its methods may be called on any thread.
class JavaTarget {
 public:
  using Method = std::function<JavaValue(const JavaArguments&)>;
  using Methods = std::map<std::string, Method>;
  using Fields = std::map<std::string, JavaValue>;

  JavaTarget() = default;
  explicit JavaTarget(Methods methods, Fields fields = {}) : methods(std::move(methods)), fields(std::move(fields)) {}
  virtual ~JavaTarget() = default;

  virtual JavaValue Call(const std::string& method, const JavaArguments& arguments) {
    auto found = methods.find(method);
    if (found == methods.end()) throw std::runtime_error(fmt::format("there is no Java method \"{}\"", method));
    return found->second(arguments);
  }
  JavaValue& Field(const std::string& name) {
    auto found = fields.find(name);
    if (found == fields.end()) throw std::runtime_error(fmt::format("there is no Java field \"{}\"", name));
    return found->second;
  }

 protected:
  Methods methods;
  Fields fields;
};

template <class Result, class... Arguments>
Result JavaObject::Call(const std::string& method, Arguments&&... arguments) const {
  const JavaValue value = Target(method).Call(method, {JavaValueOf(std::forward<Arguments>(arguments))...});
  if constexpr (!std::is_void_v<Result>) return JavaValueAs<Result>(value, method);
}

template <class Value>
Value JavaObject::Get(const std::string& field) const {
  return JavaValueAs<Value>(Target(field).Field(field), field);
}

template <class Value>
void JavaObject::Set(const std::string& field, Value&& value) const {
  Target(field).Field(field) = JavaValueOf(std::forward<Value>(value));
}

}  // namespace Corvane
