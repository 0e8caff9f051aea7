#pragma once

#include <functional>
#include <optional>

#include "services/orvis/orvis_json.h"

namespace Orvis {

/// Who waits for an answer; nobody does when it is empty.
template <class... Given>
class OrvisCompletion {
 public:
  OrvisCompletion() = default;
  template <std::invocable<Given...> Listener>
  OrvisCompletion(Listener listener) : listener(std::move(listener)) {}

  explicit operator bool() const { return bool(listener); }
  void operator()(Given... given) const {
    if (listener) listener(std::move(given)...);
  }

 private:
  std::function<void(Given...)> listener;
};

/// None when all went well.
using MaybeError = std::optional<OrvisError>;
using OrvisErrorCompletion = OrvisCompletion<MaybeError>;
/// Hears of a result or of an error.
template <class Result>
using OrvisResultCompletion = OrvisCompletion<std::optional<Result>, MaybeError>;

}  // namespace Orvis
