/*
 * Behaviour tree tasks that take a servant from a queued tap to finished work. WaitForNextTask
 * pops a task into the servant's CurrentTask, and Interact later reads it from there, starts the
 * station, updates it each tick and clears CurrentTask at the end, which lets the next one be
 * popped. DirectedInteract sets CurrentTask itself and so goes round the queue's pop. Interact
 * fires StateChange at the beginning and the end, and WaitForServant listens for it.
 * ServantPerformOperation is a timed work with its own animation and clock.
 */
#include "level/staff/servant_tasks.h"

#include "boosters/station_boost.h"
#include "engine/animation/animator.h"
#include "engine/time/clock.h"
#include "engine/tree/behavior_tree.h"
#include "events/event_manager.h"
#include "hotel/people/character_rig_state.h"
#include "hotel/places/servant_places.h"
#include "level/flow/level_controller.h"
#include "level/hud/timer.h"
#include "level/interactables/interactable.h"
#include "level/rooms/dual_reception_desk.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::TaskStatus;

/// A tap may come so long before what it is for: a guest who is still walking up, a drink that is nearly ready.
static constexpr double earlySeconds = 0.6;

// Pops only while CurrentTask is null, so a servant never takes a second task over an unfinished
// one. Until a task comes it stays Running and asks again on the next tick.
TaskStatus WaitForNextTask::OnTick() {
  Servant* servant = Get<Servant>();
  TaskQueue* queue = servant && !servant->CurrentTask ? TaskQueue::GetInstance(servant->GetRole()) : nullptr;
  Interactable* next = queue ? queue->TryPopNextTask() : nullptr;
  if (queue && !next) queue->ExplainStandstill();
  if (!next) return TaskStatus::Running;
  servant->CurrentTask = next;
  result.Set(next->Object());
  RememberIdlePosition(*servant, next->Object());
  return TaskStatus::Success;
}

/// Even a task that is taken back on the way there leaves the servant at the station.
void WaitForNextTask::RememberIdlePosition(const Servant& servant, const engine::SceneObject& station) {
  if (LevelController::LastOrdersLeft() > 0) return;  // From each errand they go back to their post.
  const auto* idle = station.Get<IdlePositionHandler>();
  // A station without an idle position writes null, so that the point of an earlier station
  // doesn't linger.
  if (engine::BehaviorTree* life = servant.LogicBehavior())
    life->Variables().Set("idlePosition", engine::Ref<engine::SceneObject>(idle ? idle->Point() : nullptr));
}

// Only looks at the queue and leaves the task in it. Without a CurrentTask the cast gives null,
// and this stays Running.
TaskStatus WaitForTask::OnTick() {
  const Servant* servant = Get<Servant>();
  TaskQueue* queue = servant ? TaskQueue::GetInstance(servant->GetRole()) : nullptr;
  const bool atDesks = servant && dynamic_cast<DualReceptionDesk*>(servant->CurrentTask.Get());
  return atDesks && queue && !queue->IsEmpty() ? TaskStatus::Success : TaskStatus::Running;
}

void GetServantTaskQueue::Describe(engine::Type<GetServantTaskQueue>& type) {
  type.Field("servantRole", &GetServantTaskQueue::servantRole).Field("result", &GetServantTaskQueue::result);
}

// The result is written on failure too, as null, so no queue from an earlier run is left in it.
TaskStatus GetServantTaskQueue::OnTick() {
  TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  result.Set(queue ? &queue->Object() : nullptr);
  return queue ? TaskStatus::Success : TaskStatus::Failure;
}

engine::Animator* Interact::StationAnimator() const { return station ? station->Get<engine::Animator>() : nullptr; }

void Interact::OnStart() {
  // Failure and failStart are the starting point, so that a servant without a task fails on the
  // first tick.
  status = TaskStatus::Failure;
  failStart = true;
  isEarly = false;
  servant = FindServant();
  interactable = servant ? servant->CurrentTask : nullptr;
  station = interactable ? &interactable->Object() : nullptr;
  if (!interactable) return;

  // Before anything else: it may well put the thing away, and must not be sent after it then.
  if (TaskQueue* queue = TaskQueue::GetInstance(interactable->servantRole))
    queue->SetCurrentlyInteracted(interactable.Get());
  // A start at 10.0 may be asked again until 10.6, or for longer while the station says it is
  // expecting.
  patience = engine::Clock::Get().Time() + earlySeconds;
  Begin();
}

// Runs once from OnStart and again on each tick while isEarly holds. It ends in one of three ways:
// still early, begun, or refused with a sound or a hint.
void Interact::Begin() {
  failStart = !interactable->CanStart(servant.Get(), &Interactable::HintBuffer).IsReadyToStart;
  // Where something is missing the player is told so at once.
  isEarly = failStart && Interactable::HintBuffer.empty() && !interactable->IsTakenBack() &&
            (engine::Clock::Get().Time() < patience || interactable->IsExpecting());
  // Leaving here keeps the animator and the listeners untouched, so they hear of one beginning
  // however often the station was asked.
  if (isEarly) return;
  if (!failStart)
    BeginWork();
  else if (Interactable::HintBuffer.empty() && !interactable->IsTakenBack())  // That was heard at once.
    Sound::Play(AudioEvent::CancelButtonTap);
  else
    Interactable::PingHintBuffer();
  if (engine::Animator* animator = StationAnimator()) {
    if (failStart) animator->SetTrigger("FailStart");
    animator->SetBool("Running", true);
  }
  // A refused start is fired as well, and the last value is failStart here, so listeners must look
  // at `end` before `success`.
  EventManager::Fire(StateChange{servant, interactable, false, failStart});
}

void Interact::BeginWork() {
  if (servant->personWalker) servant->personWalker->Face(interactable->Object());
  interactable->OnStart(*servant);
  engine::Animator* animator = servant->animator.Get();
  // The station's own OnStart has just run, so interactable is tested again before its clip is
  // read.
  if (!animator || !interactable) return;
  // A trigger left over from the last work would otherwise end this one's animation at once.
  animator->ResetTrigger("OperatingOff");
  // Whichever way the servant looks.
  const std::string& clip = interactable->OperatingAnimation();
  // An empty name gives "job_{0}", and a clip "sweep" would give "sweep_{0}".
  if (auto* work = animator->Tagged<CharacterRigState>("Operation"))
    work->animationClip = (clip.empty() ? "job" : clip) + "_{0}";
  if (!interactable->IsInstant()) animator->SetTrigger("Operating");
}

// An early task that becomes possible gets its first OnUpdate in the same tick. After a refusal
// OnUpdate is skipped and the Failure from OnStart is returned.
TaskStatus Interact::OnTick() {
  if (isEarly && interactable) Begin();
  if (isEarly && interactable) return TaskStatus::Running;
  if (!failStart && interactable) status = interactable->OnUpdate(*servant);
  return status;
}

void Interact::OnEnd() {
  if (!servant) return;
  // One that was cut short has not been done.
  const TaskStatus result = status == TaskStatus::Success ? status : TaskStatus::Failure;
  if (servant->animator) {
    // A work that began while the last one was still seen has nothing left to begin.
    servant->animator->ResetTrigger("Operating");
    servant->animator->SetTrigger("OperatingOff");
  }
  if (interactable) {
    // The queue hears of the end before the station does, and both while CurrentTask still holds
    // the task.
    if (TaskQueue* queue = TaskQueue::GetInstance(interactable->servantRole))
      queue->EndTask(interactable.Get(), *servant, result);
    interactable->OnEnd(servant.Get(), result);
  }
  // Frees the servant for WaitForNextTask. LastTask keeps what was done, so RepeatTask can tell
  // when the same station comes up again.
  servant->LastTask = std::exchange(servant->CurrentTask, nullptr);
  servant->FaceCamera();
  if (engine::Animator* animator = StationAnimator()) {
    animator->SetTrigger(result == TaskStatus::Success ? "Success" : "Failure");
    animator->SetBool("Running", false);
  }
  EventManager::Fire(StateChange{servant, interactable, true, result == TaskStatus::Success});
}

void DirectedInteract::Describe(engine::Type<DirectedInteract>& type) {
  type.Field("character", &DirectedInteract::character).Field("target", &DirectedInteract::target);
}

void DirectedInteract::OnStart() {
  const auto who = character.Get();
  const auto what = target.Get();
  if (Servant* servant = who ? who->Get<Servant>() : nullptr) {
    // Must be set before Interact::OnStart, which takes its interactable from CurrentTask. The
    // servant's routine is preferred for ActFor, and its logic behaviour serves when there is
    // none.
    servant->CurrentTask = what ? what->Get<Interactable>() : nullptr;
    engine::BehaviorTree* routine = servant->RoutineBehavior();
    ActFor(routine ? routine : servant->LogicBehavior(), &servant->Object());
  }
  Interact::OnStart();
}

void WaitForServant::Describe(engine::Type<WaitForServant>& type) {
  type.Field("servant", &WaitForServant::servant)
      .Field("state", &WaitForServant::state)
      .Field("interactable", &WaitForServant::interactable);
  Hears(type, &WaitForServant::OnStateChange);
}

// Forgets what was heard before the start, so that only events from now on count.
void WaitForServant::OnStart() { success = false; }

// Events come between ticks, so a match is kept in `success` until OnTick reads it. Later events
// that don't match can't clear it.
void WaitForServant::OnStateChange(const Interact::StateChange& event) {
  if (!event.servant || event.servant->GetRole() != servant) return;
  engine::SceneObject* wanted = interactable.ResolvedObject();
  if (wanted && (!event.interactable || &event.interactable->Object() != wanted)) return;
  switch (state) {
    // A refused start counts too, since Interact fires it with `end` false.
    case EventType::StartInteraction:
      success = success || !event.end;
      break;
    case EventType::CompleteInteraction:
      success = success || (event.end && event.success);
      break;
    // Work that was cut short counts as failed, because Interact turns every result but Success
    // into Failure.
    case EventType::FailInteraction:
      success = success || (event.end && !event.success);
      break;
    case EventType::EndInteraction:
      success = success || event.end;
      break;
  }
}

TaskStatus WaitForServant::OnTick() { return success ? TaskStatus::Success : TaskStatus::Running; }

void ServantPerformOperation::Describe(engine::Type<ServantPerformOperation>& type) {
  type.Field("operationTime", &ServantPerformOperation::operationTime)
      .Field("ignoreBooster", &ServantPerformOperation::ignoreBooster)
      .Field("triggerOnName", &ServantPerformOperation::triggerOnName)
      .Field("triggerOffName", &ServantPerformOperation::triggerOffName)
      .Field("toggleName", &ServantPerformOperation::toggleName)
      .Field("intName", &ServantPerformOperation::intName)
      .Field("intInValue", &ServantPerformOperation::intInValue)
      .Field("intOutValue", &ServantPerformOperation::intOutValue);
}

void ServantPerformOperation::OnStart() {
  Servant* servant = Get<Servant>();
  if (!servant) throw std::logic_error(Object().Path() + " is no servant");
  // The clock over the servant only shows this time; remainingTime is what decides when the work
  // is done.
  remainingTime = ignoreBooster ? operationTime.Value() : BoostedStationTime(operationTime.Value());
  timer = Timer::Show(servant->TimerPoint(), remainingTime);
  engine::Animator* animator = servant->animator.Get();
  if (!animator) return;
  if (!intName.empty()) animator->SetInt(intName, intInValue);
  if (!toggleName.empty()) animator->SetBool(toggleName, true);
  // The opposite trigger is cleared before the wanted one is set, here and in OnEnd, so a stale
  // one can't undo the change. Empty names are skipped.
  if (!triggerOffName.empty()) animator->ResetTrigger(triggerOffName);
  if (!triggerOnName.empty()) animator->SetTrigger(triggerOnName);
}

TaskStatus ServantPerformOperation::OnTick() {
  remainingTime -= engine::Clock::Get().Delta();
  // Exactly zero is done: 1 second at 0.25 a tick succeeds on the fourth tick.
  return remainingTime > 0 ? TaskStatus::Running : TaskStatus::Success;
}

// Undoes what OnStart set in the animator, also when the work was cut short, and puts away the
// clock if it is still there.
void ServantPerformOperation::OnEnd() {
  if (timer) {
    timer->Unpin();
    timer->Hide();
  }
  timer = nullptr;
  const Servant* servant = Get<Servant>();
  engine::Animator* animator = servant ? servant->animator.Get() : nullptr;
  if (!animator) return;
  if (!intName.empty()) animator->SetInt(intName, intOutValue);
  if (!toggleName.empty()) animator->SetBool(toggleName, false);
  if (!triggerOnName.empty()) animator->ResetTrigger(triggerOnName);
  if (!triggerOffName.empty()) animator->SetTrigger(triggerOffName);
}

}  // namespace Corvane
