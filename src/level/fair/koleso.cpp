#include "level/fair/koleso.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest_queue.h"

namespace Corvane {

using engine::Keep;

static void TellRider(const engine::Ref<Character>& rider, const char* event) {
  if (rider && rider->RoutineBehavior()) rider->RoutineBehavior()->SendEvent(event);
}

void Koleso::Describe(engine::Type<Koleso>& type) {
  type.Field("queue", &Koleso::queue)
      .Field("cabins", &Koleso::cabins)
      .Field("rotationCurve", &Koleso::rotationCurve)
      .Field("segmentTime", &Koleso::segmentTime)
      .Field("segmentAngle", &Koleso::segmentAngle)
      .Call("Enqueue", &Koleso::Enqueue)
      .Call("OnRiderEnter", &Koleso::OnRiderEnter)
      .Call("OnRiderExit", &Koleso::OnRiderExit);
  Hears(type, &Koleso::OnLevelReset);
}

void Koleso::OnStart() {
  riders.resize(cabins.size());
  Step();
}

void Koleso::OnFrame() {
  if (!isMoving) return;
  t += engine::Clock::Get().Delta();
  const float part = std::clamp(rotationCurve.At(t / segmentTime), 0.0f, 1.0f);
  Object().SetLocalRotation(startRotation + (endRotation - startRotation) * part);
  for (const Thing& cabin : cabins)
    if (cabin) cabin->SetRotation(0);
  if (t >= segmentTime) Step();
}

void Koleso::Step() {
  t = 0;
  isMoving = false;
  Start(LoadRoutine());
}

/// Nobody waits for those who are gone.
bool Koleso::MustWait() {
  letIn = letIn && queuedRider;
  letOut = letOut && riders[current];
  return letIn || letOut;
}

void Koleso::TakeIn(Rider rider) {
  letIn = true;
  TellRider(rider, "koleso-in");
}

engine::Routine Koleso::LoadRoutine() {
  if (cabins.empty() || !cabins[current]) co_return;
  const Thing cabin = cabins[current];
  letIn = bool(queuedRider);
  letOut = bool(riders[current]);
  if (letIn || letOut) {
    const Thing door = cabin->Find("door");
    if (door) door->SetActive(false);
    if (letIn) TakeIn(queuedRider);
    if (const Rider leaving = riders[current]) {
      leaving->Object().SetParent(nullptr, Keep::World);
      if (leaving->personWalker) leaving->personWalker->SetPaused(false);
      TellRider(leaving, "koleso-out");
    }
    while (MustWait()) co_await engine::NextFrame();

    riders[current] = queuedRider;
    queuedRider = nullptr;
    if (const Rider boarding = riders[current]) {
      if (boarding->personWalker) boarding->personWalker->SetPaused(false);
      boarding->Object().SetParent(cabin.Get(), Keep::Local);
      boarding->Object().SetLocalPosition({});
      TellRider(boarding, "koleso-start");
    }
    if (door) door->SetActive(true);
  }
  Turn();
}

void Koleso::Turn() {
  current = (current + cabins.size() - 1) % cabins.size();
  startRotation = Object().LocalRotation();
  endRotation = startRotation + segmentAngle;
  isMoving = true;
}

void Koleso::Enqueue() {
  if (queue) queue->ForgetTheLost();
  const engine::SceneObject* next = queue ? queue->Current() : nullptr;
  Guest* guest = next ? next->Get<Guest>() : nullptr;
  if (!guest || queuedRider || !guest->order || guest->order->GetState() == Order::State::EXPIRED) return;
  queuedRider = guest;
  if (!isMoving) TakeIn(queuedRider);
}

void Koleso::OnLevelReset(const Level_Reset&) {
  for (Rider& rider : riders) {
    if (rider) rider->Object().SetParent(nullptr, Keep::World);
    rider = nullptr;
  }
  queuedRider = nullptr;
}

}  // namespace Corvane
