#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "engine/describe/listeners.h"
#include "engine/describe/type.h"
#include "engine/scene/scene_object.h"

namespace engine {

/// An operation that content names: `PlayWindow.Play` is one of the nearest `PlayWindow` on the object or above it,
/// `../Room:SeatPool.TakeSeat(2)` names the object by its path. Class, operation and arguments are checked while
/// loading; the object is looked for when it is called.
class Operation {
 public:
  Operation() = default;
  static bool Parse(Operation& operation, std::string_view text, const ContentPlace& place);

  bool Empty() const { return !call; }
  /// Arguments written in the content go before those given here. Logs an error when nothing fitting is there.
  Value Invoke(SceneObject& from, std::span<const Value> given = {}) const;
  /// False when it could not be called or failed.
  bool Invoke(SceneObject& from, std::span<const Value> given, Value& result) const;
  const std::string& Text() const { return text; }

 private:
  Component* Target(SceneObject& from) const;

  std::string text, path;
  const TypeInfo* type = nullptr;
  const TypeInfo::Of<Call>* call = nullptr;
  std::vector<Value> arguments;
};

template <>
struct Content<Operation> {
  static constexpr const char* expected = "an operation such as PlayWindow.Play or ../Room:SeatPool.TakeSeat(2)";
  static bool Text(Operation& value, std::string_view text, const ContentPlace& place) {
    return Operation::Parse(value, text, place);
  }
};

/// Something that happens to one object: content binds operations to it, code adds listeners, which are called after
/// them.
template <class... Args>
class Signal {
 public:
  template <class T, class Method>
  void Add(T* target, Method method) {
    listeners.Add(target, method);
  }
  template <class T, class Method>
  void Remove(T* target, Method method) {
    listeners.Remove(target, method);
  }
  /// Removes what code added; the content's operations stay.
  void Clear() { listeners.Clear(); }
  bool Empty() const { return operations.empty() && listeners.Empty(); }

  /// `from` is the object that content's operations are looked for from.
  void Invoke(SceneObject& from, Args... arguments) const {
    if (!operations.empty()) {
      const std::vector<Operation> bound = operations;
      const std::array<Value, sizeof...(Args)> values{Value(arguments)...};
      for (const Operation& operation : bound) operation.Invoke(from, values);
    }
    listeners.Tell(arguments...);
  }

  std::vector<Operation> operations;

 private:
  Listeners<Args...> listeners;
};

/// In content a signal is one operation in an attribute, or `<click call="…"/>` for each of several.
template <class... Args>
struct Content<Signal<Args...>> {
  static constexpr const char* expected = Content<Operation>::expected;
  static bool Text(Signal<Args...>& value, std::string_view text, const ContentPlace& place) {
    return text.empty() || Operation::Parse(value.operations.emplace_back(), text, place);
  }
  static void Element(Signal<Args...>& value, const ContentPlace& place) {
    ReadValue(value, place.node.attribute("call").value(), place);
  }
  static void Copy(Signal<Args...>& to, const Signal<Args...>& from, const Copier&) { to.operations = from.operations; }
};

}  // namespace engine
