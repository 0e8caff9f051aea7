/*
 * Moves and animates people by handing the work to a Walker or RigPlayer found at or below the
 * task's object, and watching in each tick whether it is done.
 */
#include "engine/tree/tasks/people.h"

#include "engine/animation/rig_player.h"
#include "engine/base/random.h"
#include "engine/time/clock.h"
#include "engine/walking/walker.h"

namespace engine::tasks {

template <class T>
static T& Needed(const Task& task) {
  if (T* found = task.Object().InChildren<T>(Inactive::Include)) return *found;
  // Thrown from OnStart or OnTick, this makes the task fail.
  throw std::runtime_error(task.Object().Path() + " cannot do that");
}

void WalkTo::OnStart() {
  Walker& walker = Needed<Walker>(*this);
  if (place.IsNone())
    walker.Stroll();
  else
    walker.WalkToObject(place);
}

TaskStatus WalkTo::OnTick() {
  Walker& walker = Needed<Walker>(*this);
  if (walker.Walking()) return TaskStatus::Running;
  if (!facing.IsNone()) walker.FaceTo(facing);
  return walker.Lost() ? TaskStatus::Failure : TaskStatus::Success;
}

// Comes after arrival too, but matters when the task is cut short on the way.
void WalkTo::OnEnd() { Needed<Walker>(*this).Stop(); }

void Perform::Describe(Type<Perform>& type) {
  type.Field("clip", &Perform::clip).Field("seconds", &Perform::seconds).Field("most", &Perform::most);
}

void Perform::OnStart() {
  const RigPlayer::Entry entry = Needed<RigPlayer>(*this).Play(0, clip.Get(), !seconds.IsNone());
  // Without seconds it lasts as long as entry->end says, and most is ignored. With seconds 2 and
  // most 5 it is a chance time between them.
  left = seconds.IsNone() ? entry->end : most.IsNone() ? seconds.Get() : Random::Get().Range(seconds.Get(), most.Get());
}

TaskStatus Perform::OnTick() {
  // The first tick follows the start at once, so the current frame's Delta already counts.
  left -= Clock::Get().Delta();
  return left > 0 ? TaskStatus::Running : TaskStatus::Success;
}

void Perform::OnEnd() { Needed<RigPlayer>(*this).Rest(); }

}  // namespace engine::tasks
