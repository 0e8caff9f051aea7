/*
 * Makes items one after another for a heap until it is full. TryStart begins a run when it may,
 * Produce waits out the time and adds one item, and the heap's signal about its new count leads
 * back to TryStart, which keeps the chain going. `run` tells whether something is being made, so
 * it has to be cleared before the heap is changed. The fueled and the limited kind put their own
 * condition before a run.
 */
#include "level/stations/auto_producer.h"

#include <optional>

#include "boosters/station_boost.h"
#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/character.h"
#include "level/flow/level_controller.h"
#include "level/hud/timer.h"
#include "level/items/item_heap.h"
#include "level/stations/fuel_tank.h"

namespace Corvane {

void AutoProducer::Describe(engine::Type<AutoProducer>& type) {
  type.Field("targetTransform", &AutoProducer::targetTransform)
      .Field("targetHeap", &AutoProducer::targetHeap)
      .Field("animator", &AutoProducer::animator)
      .Field("timerPos", &AutoProducer::timerPos)
      .Field("animation", &AutoProducer::animation)
      .Field("productionTime", &AutoProducer::productionTime);
  Hears(type, &AutoProducer::OnLevelStarted, &AutoProducer::OnLevelReset);
}

float AutoProducer::ProductionTime() const { return BoostedStationTime(productionTime.Value()); }

// Without a heap there is no room, so nothing is made.
bool AutoProducer::HasRoom() const { return targetHeap && targetHeap->Count() < targetHeap->MaxCount(); }

void AutoProducer::OnActivate() {
  if (targetHeap) targetHeap->onCountChanged.Add(this, &AutoProducer::TryStart);
  TryStart();
}

void AutoProducer::OnDeactivate() {
  if (targetHeap) targetHeap->onCountChanged.Remove(this, &AutoProducer::TryStart);
  // What was half made is lost; the next activation begins anew.
  run.Stop();
  if (timer) timer->Object().SetActive(false);
}

void AutoProducer::TryStart() {
  if (LevelController::Playing() && !IsRunning() && HasRoom()) BeginRun();
  // Moves the animation to the place where the next item will lie, which needs a heap with room.
  if (animation && HasRoom()) animation->Object().SetPosition(targetHeap->FreePlace()->Position());
  TellAnimator();
}

bool AutoProducer::IsNearlyDone() const {
  constexpr double aMoment = 1.5;
  // `doneAt` keeps its old value after a run, so it means something only while one is going on.
  // With 10 as the end, this holds from just after 8.5.
  return IsRunning() && doneAt < engine::Clock::Get().Time() + aMoment;
}

void AutoProducer::BeginRun() { run = Start(Produce()); }

void AutoProducer::TellAnimator() {
  if (!animator) return;
  if (targetHeap) animator->SetInt("ItemCount", targetHeap->Count());
  animator->SetBool("IsProducing", IsRunning());
}

void AutoProducer::ShowTimer(float seconds) {
  if (timerPos) timer = Timer::Show(*timerPos, seconds);
}

void AutoProducer::Rewind() {
  if (!animation) return;
  animation->Stop();
  animation->Sample("", 0);
}

namespace {

/// Something hidden is seen as long as this lives.
class SeenMeanwhile {
 public:
  // Something that is already active is not taken over, so it is not hidden at the end either.
  explicit SeenMeanwhile(engine::SceneObject* object) : shown(object && !object->ActiveSelf() ? object : nullptr) {
    if (shown) shown->SetActive(true);
  }
  ~SeenMeanwhile() {
    if (shown) shown->SetActive(false);
  }
  SeenMeanwhile(const SeenMeanwhile&) = delete;
  SeenMeanwhile& operator=(const SeenMeanwhile&) = delete;

 private:
  engine::Ref<engine::SceneObject> shown;
};

}  // namespace

engine::Routine AutoProducer::Produce() {
  const engine::Clip* clip = animation ? animation->Find() : nullptr;
  // Optional so that it can end before the routine does. If the routine is dropped halfway, the
  // object is hidden with it.
  std::optional<SeenMeanwhile> work(clip ? &animation->Object() : nullptr);

  const float seconds = ProductionTime();
  // A negative time stands for the length of the clip.
  doneAt = engine::Clock::Get().Time() + (clip && seconds < 0 ? clip->length : seconds);
  // Here the clip itself sets the pace, and the item is ready when it stops playing.
  if (clip && !clip->loop && seconds < 0) {
    ShowTimer(clip->length);
    animation->Play();
    while (animation && animation->Playing()) co_await engine::NextFrame();
  } else {
    // Stretches the clip to the time: 2 seconds of clip for 4 seconds of work play at speed 0.5. A
    // time of zero is left out, as it would divide by zero.
    if (clip && !clip->loop && seconds > 0) animation->speed = clip->length / seconds;
    if (clip) animation->Play();
    ShowTimer(seconds);
    co_await engine::Seconds(seconds);
    Rewind();
  }
  // Has to end before the heap is told. The next run may show the same object, and a late end of
  // this one would hide it again.
  work.reset();
  timer = nullptr;
  // The next one may begin as soon as the heap tells of this one.
  run = {};
  if (targetHeap) targetHeap->ChangeCountBy(1);
  if (animator) {
    animator->SetInt("ItemCount", targetHeap ? targetHeap->Count() : 0);
    animator->SetTrigger("ItemProduced");
  }
}

void AutoProducer::Reset() {
  if (!IsRunning()) return;
  if (timer) timer->Hide();
  run.Stop();
  // Comes after the stop, so the animator hears of the state without a run.
  TellAnimator();
  Rewind();
}

void FueledAutoProducer::Describe(engine::Type<FueledAutoProducer>& type) {
  type.Base<AutoProducer>().Field("fuelSource", &FueledAutoProducer::fuelSource);
}

void FueledAutoProducer::TryStart() {
  if (IsRunning() || !HasRoom() || !fuelSource.source) return;
  // Consuming is the last condition, so no fuel is spent on a run that cannot begin.
  if (fuelSource.source->Consume(fuelSource.amount)) BeginRun();
}

void LimitedAutoProducer::Describe(engine::Type<LimitedAutoProducer>& type) {
  type.Base<AutoProducer>()
      .Field("produceCount", &LimitedAutoProducer::produceCount)
      .Call("ProduceCount", &LimitedAutoProducer::SetProduceCount);
}

void LimitedAutoProducer::SetProduceCount(int count) {
  produceCount = count;
  if (Enabled()) TryStart();
}

void LimitedAutoProducer::TryStart() {
  if (produceCount <= 0) return;
  const bool ran = IsRunning();
  AutoProducer::TryStart();
  // Only a run that began in this call is counted. A count of 2 allows two runs, however often the
  // heap calls in between.
  if (!ran && IsRunning()) --produceCount;
}

}  // namespace Corvane
