#pragma once

#include "level/interactables/timed_interactable.h"

namespace Corvane {

/// Where a servant fetches fuel, for the tank that the player then picks. While other errands wait, that takes a moment
/// at most: then any tank is filled.
class Refueller : public TimedInteractable {
 public:
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsInstant() const override { return false; }

  using TimedInteractable::OnStart;

 private:
  engine::Ref<FuelTank> selected;
  float waited = 0;  ///< For the player, in seconds.
};

}  // namespace Corvane
