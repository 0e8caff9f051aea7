#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>
#include <type_traits>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/ref.h"

namespace engine {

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
  /// For messages.
  std::string Where() const { return alive ? alive->Where() : "a listener"; }
  bool operator==(const Listener& other) const {
    // A new object may stand where a destroyed one stood.
    return target == other.target && alive == other.alive && call == other.call && method == other.method;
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

/// Methods to call when something happens, in the order of adding, over a snapshot: one that is added meanwhile waits
/// for the next time, one that is removed or whose target died is skipped. What one throws is logged, and the others
/// are called all the same.
template <class... Args>
class Listeners {
 public:
  template <class T, class Method>
  void Add(T* target, Method method) {
    list.push_back(Listener<Args...>(target, method));
  }
  /// Takes back one equal listener.
  template <class T, class Method>
  void Remove(T* target, Method method) {
    auto found = std::ranges::find(list, Listener<Args...>(target, method));
    if (found != list.end()) list.erase(found);
  }
  void Clear() { list.clear(); }
  bool Empty() const { return list.empty(); }

  void Tell(Args... arguments) const {
    const std::vector<Listener<Args...>> snapshot = list;
    for (const Listener<Args...>& listener : snapshot)
      if (listener.Lives() && std::ranges::count(list, listener))
        Guarded([&] { listener(arguments...); }, [&] { return listener.Where(); });
  }

 private:
  std::vector<Listener<Args...>> list;
};

}  // namespace engine
