/*
 * Lets the states of an animator change its parameters as they are entered or left. The work is
 * done in OnEnter and OnExit, with names and values taken from the fields listed in Describe.
 */
#include "windows/elements/animator_states.h"

#include "engine/animation/animator.h"

namespace Corvane {

void ClearTrigger::Describe(engine::Type<ClearTrigger>& type) { type.Field("trigger", &ClearTrigger::trigger); }

void ClearTrigger::OnEnter(engine::Animator& animator, const engine::AnimatorState&) { animator.ResetTrigger(trigger); }

void AnimatorStateSwitch::VariableValue::Describe(engine::Type<VariableValue>& type) {
  type.Field("enabled", &VariableValue::enabled)
      .Field("variableName", &VariableValue::variableName)
      .Field("variableValue", &VariableValue::variableValue);
}

void AnimatorStateSwitch::VariableValue::ApplyTo(engine::Animator& animator) const {
  // A disabled entry writes nothing, so a switch can act on entry alone, on exit alone or on both;
  // since enabled starts as false, a fresh one does nothing.
  if (enabled) animator.SetInt(variableName, variableValue);
}

void AnimatorStateSwitch::Describe(engine::Type<AnimatorStateSwitch>& type) {
  type.Field("stateEnterVariableValue", &AnimatorStateSwitch::stateEnterVariableValue)
      .Field("stateExitVariableValue", &AnimatorStateSwitch::stateExitVariableValue);
}

void AnimatorStateSwitch::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  stateEnterVariableValue.ApplyTo(animator);
}

void AnimatorStateSwitch::OnExit(engine::Animator& animator, const engine::AnimatorState&) {
  stateExitVariableValue.ApplyTo(animator);
}

}  // namespace Corvane
