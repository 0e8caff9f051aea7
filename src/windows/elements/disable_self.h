#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/describe/type.h"

namespace Corvane {

/// Deactivates the animator's object when its state is entered, or else when it is left.
class DisableSelf : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<DisableSelf>& type);

  void OnEnter(engine::Animator& animator, const engine::AnimatorState& state) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState& state) override;

 private:
  bool onExit = false;
};

}  // namespace Corvane
