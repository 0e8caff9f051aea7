/*
 * Moves and turns people through their BaseWalker. GoTo spans many ticks: OnStart hands the walker
 * a destination, the walker's callbacks set `status`, and OnTick just returns it. The others act
 * within one tick, through WalkerOf.
 */
#include "level/tree/walking_tasks.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "engine/tree/behavior_tree.h"

namespace Corvane {

using engine::TaskStatus;

static BaseWalker& WalkerOf(const engine::SceneObject& person) {
  if (auto* walker = person.Get<BaseWalker>()) return *walker;
  // Throws where GoTo would log and fail, so callers may use the reference without a check.
  throw std::runtime_error(person.Name() + " cannot walk");
}

// GoTo

void GoTo::OnStart() {
  personWalker = Get<BaseWalker>();
  if (!personWalker) {
    engine::Log::Error("{} is missing a PersonWalker component required for GoTo task!", Object().Name());
    status = TaskStatus::Failure;
    return;
  }
  // Set before the walker is asked, so that a callback made during SetDestination is not
  // overwritten.
  status = TaskStatus::Running;
  ScenePosition goal = position;
  const auto own = Owner().Variables().Find(position.sharedSceneObject.Name());
  // A position without an object borrows the variable of the same name from the owner's tree. This
  // goes into the copy, so `position` stays as it was and the next start looks again.
  if (own && !position.sharedSceneObject.Get())
    goal.sharedSceneObject = engine::Shared<engine::Ref<engine::SceneObject>>(own);
  personWalker->SetDestination(goal, BaseWalker::Requester(*this));
}

void GoTo::OnEnd() {
  // After an arrival or a change of destination the walker is no longer on this errand and is left
  // alone.
  if (status == TaskStatus::Running && personWalker) personWalker->Stop(BaseWalker::Requester(*this));
}

// The others

void TeleportTo::Describe(engine::Type<TeleportTo>& type) {
  type.Field("position", &TeleportTo::position).Field("character", &TeleportTo::character);
}

TaskStatus TeleportTo::OnTick() {
  const auto other = character.Get();
  WalkerOf(other ? *other : Object()).WarpTo(position.WorldPosition());
  return TaskStatus::Success;
}

TaskStatus Face::OnTick() {
  BaseWalker& walker = WalkerOf(Object());
  // Flip reverses the present side: a walker that faces left gives FaceLeft(false) and turns
  // right.
  if (const auto other = target.Get())
    walker.Face(*other);
  else
    walker.FaceLeft(direction == Direction::Left || (direction == Direction::Flip && !walker.IsFacingLeft()));
  return TaskStatus::Success;
}

TaskStatus FaceCamera::OnTick() {
  const engine::SceneObject* other = target.Transform();
  // A person at x 100 with a target at 300 faces SE; with no target, or one at the same x, SW.
  const bool toTheRight = other && Object().Position().x < other->Position().x;
  WalkerOf(Object()).Face(toTheRight ? CharacterFacing::SE : CharacterFacing::SW);
  return TaskStatus::Success;
}

void FaceCompass::Describe(engine::Type<FaceCompass>& type) {
  type.Field("target", &FaceCompass::target)
      .Field("matchFacing", &FaceCompass::matchFacing)
      .Field("faceAway", &FaceCompass::faceAway)
      .Field("direction", &FaceCompass::direction);
}

TaskStatus FaceCompass::OnTick() {
  BaseWalker& walker = WalkerOf(Object());
  CharacterFacing facing = direction;
  // `direction` counts only without a target, while `faceAway` turns round whichever facing comes
  // out.
  if (const auto other = target.Get())
    facing = matchFacing ? FacingUtils::GetFacing(other->Up()) : walker.GetFacingToObject(*other);
  walker.Face(faceAway ? FacingUtils::FlipFacing(facing, true) : facing);
  return TaskStatus::Success;
}

}  // namespace Corvane
