#pragma once

#include "engine/animation/animator.h"

namespace Corvane {

/// Base of what leads an animator by its number "state".
class StateAnimator : public engine::Component {
 public:
  static void Describe(engine::Type<StateAnimator>& type) { type.Field("animator", &StateAnimator::animator); }

  int GetState() const { return animator->GetInt("state"); }
  void SetState(int value) { animator->SetInt("state", value); }

 protected:
  engine::Ref<engine::Animator> animator;
};

}  // namespace Corvane
