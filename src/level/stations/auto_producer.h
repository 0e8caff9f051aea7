#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "hotel/places/scene_position.h"
#include "level/interactables/timed_interactable.h"
#include "values/inplaceable.h"

namespace engine {
class Animator;
class ClipPlayer;
}  // namespace engine

namespace Corvane {

class ItemHeap;
class Timer;
struct Level_Reset;
struct Level_Started;

/// Fills a heap by itself, one thing after the other, as long as there is room and a level is played.
class AutoProducer : public engine::Component, public IStandPoint {
 public:
  static void Describe(engine::Type<AutoProducer>& type);

  virtual void TryStart();
  /// Ends what is being made.
  virtual void Reset();

  /// Shorter while the stations are boosted. Below 0 each thing takes as long as the clip that is played for it.
  float ProductionTime() const;
  const Inplaceable<float>& OwnProductionTime() const { return productionTime; }
  void SetProductionTime(Inplaceable<float> value) { productionTime = std::move(value); }

  bool IsRunning() const { return run.Running(); }
  /// The next thing is there in a moment.
  bool IsNearlyDone() const;

  engine::SceneObject* StandPoint() const override { return targetTransform.Get(); }

  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  bool HasRoom() const;
  void BeginRun();

 private:
  void OnLevelStarted(const Level_Started&) { TryStart(); }
  void OnLevelReset(const Level_Reset&) { Reset(); }
  engine::Routine Produce();
  void ShowTimer(float seconds);
  /// Tells the animator how it goes.
  void TellAnimator();
  void Rewind();

  engine::Ref<engine::SceneObject> targetTransform;
  engine::Ref<ItemHeap> targetHeap;
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::SceneObject> timerPos;  ///< No timer is shown when there is none.
  engine::Ref<engine::ClipPlayer> animation;
  Inplaceable<float> productionTime;

  engine::RoutineHandle run;
  double doneAt = 0;
  engine::Ref<Timer> timer;
};

/// One that burns fuel, and does so before the level begins as well.
class FueledAutoProducer : public AutoProducer {
 public:
  static void Describe(engine::Type<FueledAutoProducer>& type);
  void TryStart() override;

 private:
  TimedInteractable::FuelSource fuelSource;
};

/// One that makes only as many things as it is told to.
class LimitedAutoProducer : public AutoProducer {
 public:
  static void Describe(engine::Type<LimitedAutoProducer>& type);

  int ProduceCount() const { return produceCount; }
  void SetProduceCount(int count);
  void TryStart() override;

 private:
  int produceCount = 0;
};

}  // namespace Corvane
