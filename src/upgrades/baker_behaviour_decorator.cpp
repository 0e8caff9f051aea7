/*
 * Leads the show of an upgrade through an opening animation, the work of a baker and a closing
 * animation. Play takes the order and wakes the component, and OnFrame then watches which state
 * the animator has reached: the waiting state starts the baker, the idle state ends the show. Both
 * animations run under State::Decoration, with State::BakerWork between them. When idle, the
 * component and its animator are disabled, so they must be enabled again before anything is
 * played.
 */
#include "upgrades/baker_behaviour_decorator.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "upgrades/upgrade_baker.h"
#include "upgrades/upgradeable_objects.h"

namespace Corvane {

using engine::Animator;
using engine::Log;

void BakerBehaviourDecorator::Describe(engine::Type<BakerBehaviourDecorator>& type) {
  type.Field("startTierAnimIntName", &BakerBehaviourDecorator::startTierAnimIntName)
      .Field("prepareAnimBoolName", &BakerBehaviourDecorator::prepareAnimBoolName)
      .Field("animatorWaitingBakerStateName", &BakerBehaviourDecorator::animatorWaitingBakerStateName)
      .Field("finalizeAnimBoolName", &BakerBehaviourDecorator::finalizeAnimBoolName)
      .Field("animatorIdleStateName", &BakerBehaviourDecorator::animatorIdleStateName);
}

void BakerBehaviourDecorator::EnterIdle() {
  state = State::Idle;
  if (auto* animator = Get<Animator>()) {
    animator->SetInt(startTierAnimIntName, -2);
    animator->SetBool(prepareAnimBoolName, false);
    animator->SetBool(finalizeAnimBoolName, false);
    animator->SetEnabled(false);
  }
  SetEnabled(false);
}

void BakerBehaviourDecorator::Play(UpgradeBaker* baker, engine::SceneObject* target, const std::string& key, int start,
                                   int end) {
  if (!baker) return Log::Warning("Target baker doesn't set, operation cancelled!");
  if (!target) return Log::Warning("Target object doesn't set, operation cancelled!");
  auto* upgradeable = target->InChildren<UpgradeableObjectBase>(engine::Inactive::Include);
  if (!upgradeable) return Log::Warning("Upgradeable object doesn't found, operation cancelled!");
  // The object shows its old tier until the baker takes over.
  upgradeable->SetPreviewTier(start);

  targetBaker = baker;
  targetObj = target;
  upgradeKey = key;
  startTier = start;
  endTier = end;
  SetEnabled(true);
  Object().SetActive(true);
  auto& animator = Needed(Get<Animator>());
  animator.SetEnabled(true);
  animator.SetInt(startTierAnimIntName, start);
  animator.SetBool(prepareAnimBoolName, true);
  EnterDecoration();
}

void BakerBehaviourDecorator::EnterDecoration() {
  state = State::Decoration;
  // The animator has not yet acted on the flag just set. Read at once, it could still be in the
  // idle state and end the show, or in the waiting state and start the baker again.
  justBegun = true;
}

void BakerBehaviourDecorator::OnFrame() {
  if (state == State::BakerWork) {
    // A baker that is gone counts as finished, so the show cannot hang.
    if (!targetBaker || targetBaker->HasFinished()) Finalize();
    return;
  }
  const auto& animator = Needed(Get<Animator>());
  // While the animator mixes two states, the current one says nothing certain, so the decision
  // waits.
  if (std::exchange(justBegun, false) || animator.Mixing()) return;
  const engine::AnimatorState now = animator.Current();
  if (now.Is(animatorIdleStateName))
    EnterIdle();
  else if (now.Is(animatorWaitingBakerStateName))
    EnterBakerWork();
}

void BakerBehaviourDecorator::EnterBakerWork() {
  state = State::BakerWork;
  auto& animator = Needed(Get<Animator>());
  animator.SetBool(prepareAnimBoolName, false);
  animator.SetBool(finalizeAnimBoolName, false);
  // Baker or target may have vanished during the opening; the closing animation still plays, to
  // get back to idle.
  if (!targetBaker || !targetObj) return Finalize();
  targetBaker->PreBake(*targetObj, upgradeKey, startTier, endTier);
  targetBaker->Play();
}

void BakerBehaviourDecorator::Finalize() {
  // The closing is watched like the opening, until the idle state is reached.
  Needed(Get<Animator>()).SetBool(finalizeAnimBoolName, true);
  EnterDecoration();
}

}  // namespace Corvane
