/*
 * Switches off the animator's own object at one end of a state; both hooks test the same onExit in
 * opposite senses, so just one of them acts.
 */
#include "windows/elements/disable_self.h"

#include "engine/animation/animator.h"

namespace Corvane {

void DisableSelf::Describe(engine::Type<DisableSelf>& type) { type.Field("onExit", &DisableSelf::onExit); }

void DisableSelf::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (!onExit) animator.Object().SetActive(false);
}

void DisableSelf::OnExit(engine::Animator& animator, const engine::AnimatorState&) {
  if (onExit) animator.Object().SetActive(false);
}

}  // namespace Corvane
