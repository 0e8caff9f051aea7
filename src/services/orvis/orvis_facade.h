#pragma once

#include "engine/base/services.h"

namespace Orvis {

/// One concern of the publisher's SDK. The container knows which device's form it takes.
template <class T>
class OrvisFacade {
 public:
  static T& getInstance() { return engine::Services::Get().Find<T>(); }
  /// For what may still be called when the game is over.
  static std::shared_ptr<T> Share() { return engine::Services::Get().Share<T>(); }
  virtual ~OrvisFacade() = default;
};

}  // namespace Orvis
