#pragma once

#include <array>
#include <cstring>
#include <span>
#include <string>
#include <vector>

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

/// A method of an object. Two are equal when object and method are, so that one can be taken back by naming it again.
template <class... Args>
class Listener {
 public:
  template <class T, class C, class R>
  Listener(T* target, R (C::*method)(Args...)) {
    Bind<T, R (C::*)(Args...)>(target, method);
  }
  template <class T, class C, class R>
  Listener(T* target, R (C::*method)(Args...) const) {
    Bind<T, R (C::*)(Args...) const>(target, method);
  }

  void operator()(Args... arguments) const { call(*this, arguments...); }
  /// False once a target that can be destroyed has been destroyed.
  bool Lives() const { return !alive.WasSet() || alive; }
  const void* Target() const { return target; }
  bool operator==(const Listener& other) const {
    return target == other.target && call == other.call && method == other.method;
  }

 private:
  template <class T, class Method>
  void Bind(T* object, Method operation) {
    static_assert(sizeof(Method) <= sizeof(method));
    target = object;
    if constexpr (std::is_base_of_v<Referable, T>) alive = object;
    std::memcpy(method.data(), &operation, sizeof(operation));
    call = [](const Listener& self, Args... arguments) {
      Method operation;
      std::memcpy(&operation, self.method.data(), sizeof(operation));
      (static_cast<T*>(self.target)->*operation)(arguments...);
    };
  }

  void* target = nullptr;
  Ref<Referable> alive;
  std::array<std::byte, 16> method{};
  void (*call)(const Listener&, Args...) = nullptr;
};

/// Something that happens to one object: content binds operations to it, code adds listeners. They are called in the
/// order of adding, over a snapshot: one that is added meanwhile waits for the next time, one that is removed or whose
/// target died is skipped.
template <class... Args>
class Signal {
 public:
  template <class T, class Method>
  void Add(T* target, Method method) {
    listeners.push_back(Listener<Args...>(target, method));
  }
  /// Takes back one equal listener.
  template <class T, class Method>
  void Remove(T* target, Method method) {
    auto found = std::ranges::find(listeners, Listener<Args...>(target, method));
    if (found != listeners.end()) listeners.erase(found);
  }
  /// Removes what code added; the content's operations stay.
  void Clear() { listeners.clear(); }
  bool Empty() const { return operations.empty() && listeners.empty(); }

  /// `from` is the object that content's operations are looked for from.
  void Invoke(SceneObject& from, Args... arguments) const {
    if (!operations.empty()) {
      const std::vector<Operation> bound = operations;
      const std::array<Value, sizeof...(Args)> values{Value(arguments)...};
      for (const Operation& operation : bound) operation.Invoke(from, values);
    }
    const std::vector<Listener<Args...>> snapshot = listeners;
    for (const Listener<Args...>& listener : snapshot)
      if (listener.Lives() && std::ranges::count(listeners, listener)) listener(arguments...);
  }

  std::vector<Operation> operations;

 private:
  std::vector<Listener<Args...>> listeners;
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
