#pragma once

#include <string>

#include "engine/animation/state_behaviour.h"
#include "engine/describe/type.h"

namespace Corvane {

/// Takes a trigger back when its state is entered.
class ClearTrigger : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<ClearTrigger>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState& state) override;

 private:
  std::string trigger;
};

/// Sets whole numbers of the animator when its state is entered and left.
class AnimatorStateSwitch : public engine::StateBehaviour {
 public:
  struct VariableValue {
    static void Describe(engine::Type<VariableValue>& type);
    void ApplyTo(engine::Animator& animator) const;

    bool enabled = false;
    std::string variableName;
    int variableValue = 0;
  };

  static void Describe(engine::Type<AnimatorStateSwitch>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState& state) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState& state) override;

 private:
  VariableValue stateEnterVariableValue, stateExitVariableValue;
};

}  // namespace Corvane
