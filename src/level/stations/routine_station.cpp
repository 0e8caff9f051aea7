/*
 * Runs the visits of servants to stations and keeps track of the guest each visit is for. In the
 * queue stations CanStart asks for a guest who can be served, OnStart picks that guest again and
 * opens a Service, and OnEnd closes it with the status of the visit. Meanwhile `occupant` bars the
 * next visit until it is cleared by a failed end, automatic release, Reset or a matching Release.
 * ScratchStation can also work without staff: a tap sets `isQueued`, and OnFrame serves as soon as
 * somebody is ready.
 */
#include "level/stations/routine_station.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/tree/tree_asset.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/orders/order_asset.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::TaskStatus;

static Guest* CurrentOf(const engine::Ref<GuestQueue>& queue) {
  engine::SceneObject* object = queue ? queue->Current() : nullptr;
  return object ? object->Get<Guest>() : nullptr;
}

/// Tells the routine of the guest, if it still is there.
static void TellRoutine(const engine::Ref<engine::SceneObject>& guest, const char* event) {
  const Guest* one = guest ? guest->Get<Guest>() : nullptr;
  if (one && one->RoutineBehavior()) one->RoutineBehavior()->SendEvent(event);
}

void RoutineInteractible::Describe(engine::Type<RoutineInteractible>& type) {
  type.Base<Interactable>().Field("routine", &RoutineInteractible::routine);
}

// Without a routine of its own the station leaves the servant's tree as it is, and OnUpdate then
// reports on whatever that tree does.
void RoutineInteractible::OnStart(Servant& servant) {
  if (routine) servant.SetRoutineBehavior(routine);
}

// The visit lasts as long as the servant's tree runs and takes over its result. A servant without
// such a tree fails at once.
TaskStatus RoutineInteractible::OnUpdate(Servant& servant) {
  return servant.RoutineBehavior() ? servant.RoutineBehavior()->Status() : TaskStatus::Failure;
}

// A servant who was called away does not go on with it somewhere else.
void RoutineInteractible::OnEnd(Servant* servant, TaskStatus status) {
  Interactable::OnEnd(servant, status);
  // Only a station that handed out a routine may stop it. A tree that came to its end by itself is
  // left alone, as is a missing servant.
  engine::BehaviorTree* work = routine && servant ? servant->RoutineBehavior() : nullptr;
  if (work && work->Running()) work->Stop();
}

void ServantRoutineStation::Describe(engine::Type<ServantRoutineStation>& type) {
  type.Base<RoutineInteractible>()
      .Field("isInteractable", &ServantRoutineStation::isInteractable)
      .Field("onStart", &ServantRoutineStation::onStart)
      .Field("onEnd", &ServantRoutineStation::onEnd)
      .Field("hintProvider", &ServantRoutineStation::hintProvider)
      .Call("SetInteractable", &ServantRoutineStation::SetInteractable);
}

// Closing the station only takes readiness away; a refusal from the base stands. The hint and its
// character are filled in either way, so a closed station can still say why.
Interactable::CanStartResult ServantRoutineStation::CanStart(Servant* servant, HintList* hints) {
  CanStartResult result = RoutineInteractible::CanStart(servant, hints);
  result.IsReadyToStart = result.IsReadyToStart && isInteractable;
  if (hintProvider) result.Hint = hintProvider->Key();
  result.HintCharacter = servant;
  return WithHint(result, hints);
}

// Listeners hear of the start before the servant gets the routine, and in OnEnd only after it was
// stopped, so the two signals enclose the work. `onEnd` comes for every status, failure included.
void ServantRoutineStation::OnStart(Servant& servant) {
  onStart.Invoke(Object());
  RoutineInteractible::OnStart(servant);
}

void ServantRoutineStation::OnEnd(Servant* servant, TaskStatus status) {
  RoutineInteractible::OnEnd(servant, status);
  onEnd.Invoke(Object());
}

void RoutineStation::Describe(engine::Type<RoutineStation>& type) {
  type.Base<RoutineInteractible>()
      .Field("queue", &RoutineStation::queue)
      .Field("autoRelease", &RoutineStation::autoRelease)
      .Field("currentGuest", &RoutineStation::currentGuest)
      .Call("Release", &RoutineStation::Release);
}

// When nobody is current in the queue, this falls back to the guest of the latest visit, whom
// OnEnd keeps and Reset forgets.
Guest* RoutineStation::Customer() const {
  Guest* first = CurrentOf(queue);
  return first ? first : currentGuest.Get();
}

// Where there is a queue, it alone decides, even if it finds nobody. The remembered guest counts
// only at a station without one.
Guest* RoutineStation::FindServable() const {
  if (queue) return queue->FindFirst(&Guest::IsServable);
  return currentGuest && currentGuest->IsServable() ? currentGuest.Get() : nullptr;
}

Interactable::CanStartResult RoutineStation::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult allowed = RoutineInteractible::CanStart(servant, hints);
  // A refusal by the base is passed on unchanged. Otherwise the place must be free and somebody
  // servable: with an occupant set, a second guest in line still gets a refusal.
  return allowed.IsReadyToStart && (occupant || !FindServable()) ? Refused() : allowed;
}

void RoutineStation::OnStart(Servant& servant) {
  RoutineInteractible::OnStart(servant);
  // The guest is looked up anew, since CanStart keeps no choice. If nobody is found, the service
  // begins with null and the place stays free.
  currentGuest = FindServable();
  service.Begin(currentGuest.Get());
  if (!currentGuest) return;
  occupant = currentGuest->Object();
  TellRoutine(occupant, "routine-started");
  if (autoRelease == AutoReleaseMode::AtStart) occupant = nullptr;
}

void RoutineStation::OnEnd(Servant* servant, TaskStatus status) {
  RoutineInteractible::OnEnd(servant, status);
  service.End(status);
  // A visit that failed frees the place whatever `autoRelease` says, as nobody was served who
  // could release it later. After a success in mode None, the occupant stays until Release.
  if (status != TaskStatus::Success) return void(occupant = nullptr);
  TellRoutine(occupant, "routine-completed");
  if (autoRelease == AutoReleaseMode::AtFinish) occupant = nullptr;
}

// The comparison keeps a guest who leaves late from freeing a place that somebody else has taken
// since. The queue is told in either case.
void RoutineStation::Release(engine::Ref<engine::SceneObject> who) {
  if (occupant == who) occupant = nullptr;
  if (queue) queue->Release(who);
}

void ScratchStation::Describe(engine::Type<ScratchStation>& type) {
  type.Base<TimedInteractable>()
      .Field("queue", &ScratchStation::queue)
      .Field("onSuccessfulStart", &ScratchStation::onSuccessfulStart)
      .Field("onScratched", &ScratchStation::onScratched)
      .Field("autoRelease", &ScratchStation::autoRelease)
      .Field("orderFilter", &ScratchStation::orderFilter)
      .Call("Release", &ScratchStation::Release)
      .Call("ServeAll", &ScratchStation::ServeAll);
}

void ScratchStation::OnStart() {
  TimedInteractable::OnStart();
  // A queue assigned in the data wins; otherwise the one on the same object is used.
  if (!queue) queue = Get<GuestQueue>();
}

Guest* ScratchStation::Customer() const { return CurrentOf(queue); }

Guest* ScratchStation::FindServable() const { return queue ? queue->FindFirst(&Guest::IsReady) : nullptr; }

bool ScratchStation::IsServedTogether() const { return queue && queue->IsServedTogether(); }

// True while some guest in line has an order that cannot be served yet. OnTappedAlone and OnFrame
// use it to decide whether an early tap is worth keeping.
bool ScratchStation::IsExpecting() const {
  const auto isComing = [](const Guest& one) {
    return one.order && one.order->GetState() == Order::State::NON_SERVABLE;
  };
  return queue && queue->FindFirst(isComing);
}

Interactable::CanStartResult ScratchStation::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult fuel = TimedInteractable::CanStart(servant, hints);
  if (!fuel.IsReadyToStart) return fuel;
  const Guest* guest = FindServable();
  // Reads the guest unchecked, so it may run only after the test for `guest` in the condition
  // below. With a filter of two orders, a guest who wants a third one is refused; with an empty
  // filter it isn't called.
  const auto wanted = [&](const OrderAsset* one) { return guest->order->asset == one; };
  const bool ready = guest && !occupant && (orderFilter.empty() || std::ranges::any_of(orderFilter, wanted));
  return ready ? fuel : Refused();
}

// The first ready guest becomes the occupant and gets `service`. Where guests are served together,
// each one who is ready at this moment gets a Service in `others` as well; those who get ready
// later are not part of it.
void ScratchStation::OnStart(Servant& servant) {
  TimedInteractable::OnStart(servant);
  if (Guest* guest = FindServable()) {
    occupant = guest->Object();
    service.Begin(guest);
  }
  if (IsServedTogether())
    for (const Guest* guest : Guest::WaitingFor(*this))
      if (guest->IsReady()) others.emplace_back().Begin(guest);
  onSuccessfulStart.Invoke(Object());
}

// The others are ended as failed even after a success, and the list is emptied so that the next
// visit doesn't end them again. If the occupant was released during the work, neither the event
// nor `onScratched` follows.
void ScratchStation::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  service.End(status);
  // They wait again, if only until they are served below.
  for (Service& one : others) one.End(TaskStatus::Failure);
  others.clear();
  if (status != TaskStatus::Success) return void(occupant = nullptr);
  if (!occupant) return;
  TellRoutine(occupant, "scratched");
  onScratched.Invoke(Object());
  if (autoRelease) occupant = nullptr;
}

void ScratchStation::ServeAll() {
  for (Guest* guest : Guest::WaitingFor(*this))
    if (guest->IsReady()) guest->TellServed("scratched");
}

/// Nobody is still on the way to the others, or waits for somebody who is.
static bool AreAllThere(const GuestQueue& line) {
  // Looks for one guest who holds the rest up. With one order over, one guest ready and one still
  // on the way, the third is found and the answer is no; guests without an order don't count.
  return !line.FindFirst([](const Guest& one) { return one.order && !one.order->IsOver() && !one.IsReady(); });
}

// The way without a servant: no Service is opened and no occupant set, so there is nothing to
// release afterwards.
void ScratchStation::Serve(Guest& guest) {
  onSuccessfulStart.Invoke(Object());
  if (IsServedTogether())
    ServeAll();
  else
    guest.TellServed("scratched");
}

bool ScratchStation::ServeAtOnce(Guest& guest) {
  // The queue can be used without a check here, because IsServedTogether is true only if there is
  // one. On false nothing has happened yet, and the caller may ask again.
  if (!guest.IsReady() || (IsServedTogether() && !AreAllThere(*queue))) return false;
  Serve(guest);
  return true;
}

// A tap that comes too early is kept for whoever is on the way there.
void ScratchStation::OnTappedAlone() {
  isQueued = FindServable() || IsExpecting();
  if (auto* look = Get<engine::Animator>()) look->SetTrigger(isQueued ? "Tapped" : "FailStart");
}

// `isQueued` is settled before Serve, so one tap serves once. It lasts while nobody is ready but
// somebody is expected, and lapses when neither is so.
void ScratchStation::OnFrame() {
  if (servantRole != ServantRole::Nobody || !isQueued) return;
  Guest* guest = FindServable();
  isQueued = !guest && IsExpecting();
  if (guest) Serve(*guest);
}

void ScratchStation::Reset() {
  TimedInteractable::Reset();
  if (servantRole == ServantRole::Nobody) isQueued = false;
  occupant = nullptr;
}

void ScratchStation::Release(engine::Ref<engine::SceneObject> who) {
  if (occupant == who) occupant = nullptr;
  if (queue) queue->Release(who);
}

void PersistentProgressTask::Describe(engine::Type<PersistentProgressTask>& type) {
  type.Base<TimedInteractable>()
      .Field("stages", &PersistentProgressTask::stages)
      .Field("finishedEvent", &PersistentProgressTask::finishedEvent);
}

// Puts each stage back to the start of its clip and enables the task again, which OnEnd had
// disabled after the last stage.
void PersistentProgressTask::Reset() {
  TimedInteractable::Reset();
  for (const auto& stage : stages) stage->Sample({}, 0);
  finished = 0;
  SetEnabled(true);
}

void PersistentProgressTask::OnStart(Servant& servant) {
  // `finished` is also the index of the next stage. A visit that failed doesn't raise it, so the
  // following one repeats the same stage.
  course = stages[finished];
  TimedInteractable::OnStart(servant);
}

void PersistentProgressTask::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != TaskStatus::Success) return;
  // Shows the stage at its very end before letting go of the player. With three stages, the third
  // success makes `finished` 3 and disables the task; the director's tree still gets the event for
  // that one.
  course->Sample({}, course->Find()->length);
  course = nullptr;  // What is finished stays.
  if (++finished == stages.size()) SetEnabled(false);
  const LevelDirector* director = LevelDirector::Instance();
  engine::BehaviorTree* level = director ? director->Behavior() : nullptr;
  if (level && !finishedEvent.empty()) level->SendEvent(finishedEvent);
}

}  // namespace Corvane
