/*
 * Does the work at the leaves of a tree: waiting, testing and setting variables, calling
 * operations, sending events, changing objects and logging. Wait and WaitForEvent can stay running
 * over many ticks, with state that their OnStart prepares; the others settle within a single
 * OnTick. Those that can be aimed at another object find it through Named and fail when it is
 * gone.
 */
#include "engine/tree/tasks/actions.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/time/clock.h"
#include "engine/tree/behavior_tree.h"

namespace engine::tasks {

static TaskStatus Told(bool success) { return success ? TaskStatus::Success : TaskStatus::Failure; }

static std::vector<Value> ValuesOf(const std::vector<Shared<Value>>& fields) {
  return std::vector<Value>(fields.begin(), fields.end());
}

/// Null when another object was named and is gone.
static SceneObject* Named(const Shared<Ref<SceneObject>>& field, const Task& task) {
  // An unset field means the object of the task itself; if that is gone, Object throws instead of
  // giving null.
  return field.IsNone() ? &task.Object() : field.Get().Get();
}

// Wait

void Wait::Describe(Type<Wait>& type) {
  type.Field("seconds", &Wait::seconds).Field("most", &Wait::most).Field("real", &Wait::real);
}

double Wait::Now() const { return real ? Clock::Get().RealTime() : Clock::Get().Time(); }

void Wait::OnStart() {
  float least = seconds;
  // Started at time 10 with seconds 2, it waits until 12; with most 5 as well, until a chance time
  // from 12 to 15.
  until = Now() + double(most.IsNone() ? least : Random::Get().Range(least, most.Get()));
}

TaskStatus Wait::OnTick() { return Now() >= until ? TaskStatus::Success : TaskStatus::Running; }

// Paused at 11 with until 12, it keeps the 1 that is left; going on at 20 turns this into 21.
// Pausing and going on must alternate, or the time is shifted twice.
void Wait::OnPause(bool paused) { until += paused ? -Now() : Now(); }

// WaitForEvent

void WaitForEvent::Describe(Type<WaitForEvent>& type) {
  type.Field("eventName", &WaitForEvent::eventName)
      .Field("storedValue1", &WaitForEvent::storedValue1)
      .Field("storedValue2", &WaitForEvent::storedValue2)
      .Field("storedValue3", &WaitForEvent::storedValue3);
}

void WaitForEvent::OnStart() {
  // Tree and name are remembered because the owner or eventName may change while it waits, and
  // OnEnd has to unlisten with the same pair.
  listeningTo = Owner();
  listeningFor = eventName;
  listeningTo->Listen(listeningFor, this, &WaitForEvent::Hear);
}

void WaitForEvent::Hear(std::span<const Value> arguments) {
  eventReceived = true;
  Shared<Value>* stored[] = {&storedValue1, &storedValue2, &storedValue3};
  // Arguments after the third are dropped; with fewer than three, the remaining variables keep
  // what they held.
  for (size_t i = 0; i < std::min(arguments.size(), std::size(stored)); ++i) stored[i]->Set(arguments[i]);
}

TaskStatus WaitForEvent::OnTick() {
  // Without a name it fails at once instead of waiting for ever.
  if (listeningFor.empty()) return TaskStatus::Failure;
  return eventReceived ? TaskStatus::Success : TaskStatus::Running;
}

void WaitForEvent::OnEnd() {
  if (listeningTo) listeningTo->Unlisten(listeningFor, this, &WaitForEvent::Hear);
  // Cleared at the end, so that the next start waits for a new event.
  eventReceived = false;
}

// Values

void Compare::Describe(Type<Compare>& type) {
  type.Field("variable", &Compare::variable)
      .Field("equals", &Compare::equals)
      .Field("differs", &Compare::differs)
      .Field("less", &Compare::less)
      .Field("greater", &Compare::greater);
}

// Conditions left unset are skipped and the others must all hold. With less 5 and greater 0, a
// value of 3 succeeds, while 5 and 0 fail because both limits are strict.
TaskStatus Compare::OnTick() {
  Value value = variable;
  double number = 0, other = 0;
  if (!equals.IsNone() && !(value == equals.Get())) return TaskStatus::Failure;
  if (!differs.IsNone() && value == differs.Get()) return TaskStatus::Failure;
  if (less.IsNone() && greater.IsNone()) return TaskStatus::Success;
  // Reached only when a limit is set: what cannot be read as a number then fails.
  if (!value.Read(number)) return TaskStatus::Failure;
  if (!less.IsNone() && !(less.Get().Read(other) && number < other)) return TaskStatus::Failure;
  return Told(greater.IsNone() || (greater.Get().Read(other) && number > other));
}

TaskStatus IsSet::OnTick() { return Told(!(variable.Get() == Value())); }

TaskStatus Set::OnTick() {
  variable.Set(to);
  return TaskStatus::Success;
}

// Operations and events

void Call::Describe(Type<Call>& type) {
  type.Field("operation", &Call::operation)
      .Field("on", &Call::on)
      .Field("with", &Call::with)
      .Field("result", &Call::result)
      .Field("equals", &Call::equals);
}

TaskStatus Call::OnTick() {
  SceneObject* target = Named(on, *this);
  Value answer;
  // Returns before result is written, so a failed call leaves the earlier result in place.
  if (!target || !operation.Invoke(*target, ValuesOf(with), answer)) return TaskStatus::Failure;
  result.Set(answer);
  return Told(equals.IsNone() || answer == equals.Get());
}

void SendEvent::Describe(Type<SendEvent>& type) {
  type.Field("event", &SendEvent::event)
      .Field("to", &SendEvent::to)
      .Field("tree", &SendEvent::tree)
      .Field("with", &SendEvent::with);
}

TaskStatus SendEvent::OnTick() {
  std::vector<Value> arguments = ValuesOf(with);
  if (to.IsNone() && tree.IsNone()) {
    Owner().SendEvent(event.Get(), arguments);
    return TaskStatus::Success;
  }
  // With only tree given, this is the task's own object, and the tree of that name is looked for
  // there.
  SceneObject* target = Named(to, *this);
  if (!target) return TaskStatus::Failure;
  if (tree.IsNone()) {
    BehaviorTree::SendEventTo(*target, event.Get(), arguments);
    return TaskStatus::Success;
  }
  BehaviorTree* named = BehaviorTree::Find(*target, tree.Get());
  if (named) named->SendEvent(event.Get(), arguments);
  // A name that no tree of the target bears gives null, and so failure.
  return Told(named);
}

// Objects

void SetActive::Describe(Type<SetActive>& type) {
  type.Field("object", &SetActive::object).Field("active", &SetActive::active);
}

TaskStatus SetActive::OnTick() {
  SceneObject* target = Named(object, *this);
  if (target) target->SetActive(active);
  return Told(target);
}

TaskStatus Destroy::OnTick() {
  SceneObject* target = Named(object, *this);
  if (target) target->Destroy();
  // Only the pointer is tested here, so the answer does not depend on what became of the object.
  return Told(target);
}

TaskStatus Log::OnTick() {
  // The namespace is needed, as plain Log would mean the task class here.
  engine::Log::Info("{}: {}", Object().Path(), text.Get().Text());
  return TaskStatus::Success;
}

}  // namespace engine::tasks
