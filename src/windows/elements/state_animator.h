#pragma once

#include "engine/animation/animator.h"

namespace Corvane {

/// Base of what leads an animator by its number "state".
class StateAnimator : public engine::Component {
 public:
  static void Describe(engine::Type<StateAnimator>& type) { type.Field("animator", &StateAnimator::animator); }

  int GetState() const { return animator->GetInt("state"); }
  void SetState(int value) { animator->SetInt("state", value); }
  /// The same by name, for those that name their states.
  template <class State>
  bool Is(State state) const {
    return GetState() == int(state);
  }
  template <class State>
  void Go(State state) {
    SetState(int(state));
  }

 protected:
  engine::Ref<engine::Animator> animator;
};

}  // namespace Corvane
