#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/describe/value.h"

namespace engine {

/// Methods that wait for events by name. They may come and go while an event is being told: a new one does not hear it,
/// one that was removed does not either.
class EventHandlers {
 public:
  template <class T, class C, class R, class... Args>
  void Add(std::string_view event, T* target, R (C::*method)(Args...)) {
    handlers.push_back(std::make_unique<HandlerOf<Args...>>(event, Listener<Args...>(target, method)));
  }
  template <class T, class C, class R, class... Args>
  void Remove(std::string_view event, T* target, R (C::*method)(Args...)) {
    const Listener<Args...> wanted(target, method);
    for (auto& handler : handlers) {
      if (handler->removed || handler->event != event) continue;
      auto* known = dynamic_cast<HandlerOf<Args...>*>(handler.get());
      if (!known || !(known->listener == wanted)) continue;
      // The handler may be the one at work.
      known->removed = true;
      Clean();
      return;
    }
  }
  void Tell(std::string_view event, std::span<const Value> arguments);

 private:
  struct Handler {
    explicit Handler(std::string_view event) : event(event) {}
    virtual ~Handler() = default;
    virtual bool Lives() const = 0;
    /// Does nothing when the arguments do not fit.
    virtual void Hear(std::span<const Value> arguments) const = 0;

    std::string event;
    bool removed = false;
  };

  template <class... Args>
  struct HandlerOf final : Handler {
    HandlerOf(std::string_view event, Listener<Args...> listener) : Handler(event), listener(listener) {}
    bool Lives() const override { return listener.Lives(); }
    void Hear(std::span<const Value> arguments) const override {
      if constexpr (std::is_same_v<std::tuple<Args...>, std::tuple<std::span<const Value>>>) {
        listener(arguments);
      } else {
        if (arguments.size() != sizeof...(Args)) return;
        std::tuple<std::remove_cvref_t<Args>...> values;
        bool fits = [&]<size_t... I>(std::index_sequence<I...>) {
          return (arguments[I].Read(std::get<I>(values)) && ...);
        }(std::index_sequence_for<Args...>());
        if (fits) std::apply(listener, values);
      }
    }
    Listener<Args...> listener;
  };

  /// Drops what was removed, once no event is being told.
  void Clean();

  std::vector<std::unique_ptr<Handler>> handlers;
  int telling = 0;
};

}  // namespace engine
