/*
 * Combines child tasks into one result. Composite gathers the enabled children in steps when it is
 * loaded, and the others drive them through RunStep. Sequence and Selector remember in next where
 * they are, so a running step is taken up again on the following tick. The tasks built on Sequence
 * call its OnTick and turn its result into their own.
 */
#include "engine/tree/tasks/flow.h"

#include <algorithm>

#include "engine/base/random.h"

namespace engine::tasks {

void Composite::Describe(Type<Composite>& type) { type.Field("", &Composite::children); }

void Composite::OnLoad() {
  for (const auto& child : Children())
    if (!child->Disabled()) steps.push_back(child.get());
}

void Composite::OnEnd() {
  // End does nothing to a step that is not active, so all can be told, the last one first.
  for (size_t i = steps.size(); i-- > 0;) steps[i]->End();
}

TaskStatus Composite::RunStep(size_t index) {
  // Steps can end this very task. Loops that go on regardless, as in Parallel, then get Running
  // for each further step without starting it.
  if (!Active()) return TaskStatus::Running;
  TaskStatus status = steps[index]->Run();
  return Active() ? status : TaskStatus::Running;
}

TaskStatus Sequence::OnTick() {
  for (; next < steps.size(); ++next)
    if (TaskStatus status = RunStep(next); status != TaskStatus::Success) return status;
  return TaskStatus::Success;
}

TaskStatus Selector::OnTick() {
  for (; next < steps.size(); ++next)
    if (TaskStatus status = RunStep(next); status != TaskStatus::Failure) return status;
  return TaskStatus::Failure;
}

void RandomSelector::OnStart() {
  Selector::OnStart();
  // At zero all have had their success, or none has run yet, so the whole list counts as fresh
  // again.
  if (fresh == 0) fresh = steps.size();
  std::span deck(steps.data(), fresh);
  Random::Get().Shuffle(deck);
}

TaskStatus RandomSelector::OnTick() {
  const TaskStatus status = Selector::OnTick();
  if (status != TaskStatus::Success) return status;
  // Only a winner from the fresh front lowers the count. Of A B C D, all fresh, a success of B
  // leaves 3 fresh, and the rotation gives A C D B.
  fresh -= next < fresh;
  const auto done = steps.begin() + ptrdiff_t(next);
  std::rotate(done, done + 1, steps.end());
  return status;
}

TaskStatus Parallel::OnTick() {
  bool all = true;
  for (size_t i = 0; i < steps.size(); ++i) {
    // Running a finished step again would start it anew.
    if (done[i]) continue;
    TaskStatus status = RunStep(i);
    if (status == TaskStatus::Failure) return status;
    done[i] = status == TaskStatus::Success;
    all = all && done[i];
  }
  return all ? TaskStatus::Success : TaskStatus::Running;
}

TaskStatus Race::OnTick() {
  // When two would finish in the same frame, the earlier one wins and the later one is not ticked.
  for (size_t i = 0; i < steps.size(); ++i)
    if (TaskStatus status = RunStep(i); status != TaskStatus::Running) return status;
  return steps.empty() ? TaskStatus::Success : TaskStatus::Running;
}

void Repeat::Describe(Type<Repeat>& type) {
  type.Base<Composite>().Field("times", &Repeat::times).Field("until", &Repeat::until);
}

void Repeat::OnStart() {
  Sequence::OnStart();
  left = times;
  underway = false;
}

TaskStatus Repeat::OnTick() {
  if (!times.IsNone() && left <= 0) return TaskStatus::Success;
  while (true) {
    TaskStatus status = Sequence::OnTick();
    if (status == TaskStatus::Running) {
      underway = true;
      return status;
    }
    // True when the round ended in the way that until names: a failure for Failure, a success for
    // Success.
    if (until != Until::Never && (status == TaskStatus::Success) == (until == Until::Success))
      return TaskStatus::Success;
    // With times 3 it stops after the third round. If until was set, running out of rounds means
    // that its outcome never came, hence Failure.
    if (!times.IsNone() && --left <= 0) return until == Until::Never ? TaskStatus::Success : TaskStatus::Failure;
    Sequence::OnStart();
    // A round that began and ended in this tick puts off the next one to the following frame, so
    // tasks that finish at once cannot loop here for ever. A round from an earlier frame lets one
    // more begin right away.
    if (!underway) return TaskStatus::Running;
    underway = false;
  }
}

TaskStatus Invert::OnTick() {
  TaskStatus status = Sequence::OnTick();
  if (status == TaskStatus::Running) return status;
  return status == TaskStatus::Success ? TaskStatus::Failure : TaskStatus::Success;
}

static TaskStatus Forced(TaskStatus status, TaskStatus result) {
  return status == TaskStatus::Running ? status : result;
}

TaskStatus ForceSuccess::OnTick() { return Forced(Sequence::OnTick(), TaskStatus::Success); }
TaskStatus ForceFailure::OnTick() { return Forced(Sequence::OnTick(), TaskStatus::Failure); }

void While::OnStart() {
  // The first child is missing from steps when it is switched off; what remains then runs as a
  // plain Sequence.
  conditional = !steps.empty() && steps.front() == Children().front().get();
  next = conditional ? 1 : 0;
}

TaskStatus While::OnTick() {
  // Only Failure breaks off; a condition that is still running lets the others go on. Once
  // finished, it is started afresh on the next tick.
  if (conditional && RunStep(0) == TaskStatus::Failure) return TaskStatus::Failure;
  return Sequence::OnTick();
}

}  // namespace engine::tasks
