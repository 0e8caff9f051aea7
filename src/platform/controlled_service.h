#pragma once

#include <functional>

#include "platform/behaviour.h"

namespace Corvane {

/// What the local forms of services have in common that deal with the player: tests and scripts can make them misbehave
/// once the player has decided.
class ControlledService {
 public:
  virtual ~ControlledService() = default;

  Behaviour behaviour = Behaviour::Ready;
  float secondsLate = 0;  ///< Real ones.

 protected:
  /// Calls it in a later frame, unless the service stalls.
  void Answer(std::function<void()> answer) const;
};

}  // namespace Corvane
