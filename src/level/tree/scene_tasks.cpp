/*
 * Lets a behaviour tree act on the scene and on other trees. Apart from the toss, these tasks
 * finish in a single tick: they look up their object, change it and report at once. A toss starts
 * its tween in OnStart, is polled by OnTick and is killed in OnEnd, so an aborted one does not fly
 * on.
 */
#include "level/tree/scene_tasks.h"

#include "engine/animation/animator.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/time/moves.h"
#include "engine/tree/behavior_tree.h"
#include "hotel/places/waypoint.h"
#include "level/hud/stage_ui.h"

namespace Corvane {

using engine::TaskStatus;

void FindWaypoint::Describe(engine::Type<FindWaypoint>& type) {
  type.Field("waypointKey", &FindWaypoint::waypointKey)
      .Field("returnSuccess", &FindWaypoint::returnSuccess)
      .Field("result", &FindWaypoint::result)
      .Field("ignoreDisabled", &FindWaypoint::ignoreDisabled);
}

TaskStatus FindWaypoint::OnTick() {
  engine::SceneObject* found = Waypoint::Get(waypointKey, ignoreDisabled);
  // Written even when nothing was found, so a find from an earlier run does not linger. With
  // `returnSuccess` the tree then goes on with a null result.
  result.Set(found);
  return found || returnSuccess ? TaskStatus::Success : TaskStatus::Failure;
}

void Toss::Describe(engine::Type<Toss>& type) {
  type.Field("thing", &Toss::thing)
      .Field("to", &Toss::to)
      .Field("seconds", &Toss::seconds)
      .Field("height", &Toss::height);
}

void Toss::OnStart() {
  const auto thrown = thing.Get(), catcher = to.Get();
  // The catcher's position is read once, here; one that walks off during the flight is not
  // followed.
  if (thrown && catcher) flight = engine::JumpTo(*thrown, catcher->Position(), height, 1, seconds).Play();
}

TaskStatus Toss::OnTick() { return flight.Playing() ? TaskStatus::Running : TaskStatus::Success; }

TaskStatus SetSpriteColor::OnTick() {
  const auto object = Target.Get();
  auto* sprite = object ? object->Get<engine::SpriteRenderer>() : nullptr;
  if (!sprite) return TaskStatus::Failure;
  sprite->color = Color;
  return TaskStatus::Success;
}

TaskStatus ToggleStageUI::OnTick() {
  const StageUI* stage = StageUI::Instance();
  auto* animator = stage ? stage->Get<engine::Animator>() : nullptr;
  // A level without this UI has nothing to toggle, so the tree goes on, whereas a missing sprite
  // above counts as a failure.
  if (!animator) return TaskStatus::Success;
  animator->SetBool("IsHidden", !showUI);
  // The trigger is taken back in the other case, so that one left over from an earlier instant
  // toggle does not cut this animation short.
  if (instantAnimation)
    animator->SetTrigger("Instant");
  else
    animator->ResetTrigger("Instant");
  return TaskStatus::Success;
}

void TransferSharedVariable::Describe(engine::Type<TransferSharedVariable>& type) {
  type.Field("targetValue", &TransferSharedVariable::targetValue)
      .Field("targetValueName", &TransferSharedVariable::targetValueName)
      .Field("targetSceneObject", &TransferSharedVariable::targetSceneObject)
      .Field("targetTree", &TransferSharedVariable::targetTree);
}

TaskStatus TransferSharedVariable::OnTick() {
  const auto other = targetSceneObject.Get();
  engine::BehaviorTree* tree = engine::BehaviorTree::Find(other ? *other : Object(), targetTree.Get());
  if (!tree) return TaskStatus::Failure;
  const std::string name = targetValueName;
  // Without a name the value keeps its own: a `targetValue` bound to "mood" is written to "mood"
  // in the other tree.
  tree->Variables().Set(name.empty() ? targetValue.Name() : name, targetValue.Get());
  return TaskStatus::Success;
}

}  // namespace Corvane
