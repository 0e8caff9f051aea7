#pragma once

#include <optional>

#include "level/interactables/interactable.h"
#include "values/inplaceable.h"

namespace engine {
class ClipPlayer;
class ObjectPool;
}  // namespace engine

namespace Corvane {

class FuelTank;
class Timer;

/// A station that takes a servant some time.
class TimedInteractable : public Interactable {
 public:
  /// What a use costs, and where that is taken from.
  struct FuelSource {
    static void Describe(engine::Type<FuelSource>& type);

    engine::Ref<FuelTank> source;
    float amount = 0;
  };

  static void Describe(engine::Type<TimedInteractable>& type);

  /// Shorter while the stations are boosted.
  virtual float OperationTime() const;
  const Inplaceable<float>& OwnOperationTime() const { return operationTime; }
  void SetOperationTime(Inplaceable<float> value) { operationTime = std::move(value); }
  const FuelSource& Fuel() const { return fuelSource; }
  /// What it burns from; null when it needs nothing, also because its tank is put away.
  virtual FuelTank* Tank() const;
  /// Until the level begins anew.
  void SetFuelSource(FuelSource value);
  /// The present use fails with its next frame.
  void Cancel() { cancel = true; }

  /// Asks for fuel alone; any role may come.
  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsInstant() const override { return OperationTime() <= 0; }
  void Reset() override;

  using Interactable::OnStart;

 protected:
  virtual void CreateTimer(Servant& servant);

  engine::Ref<engine::ClipPlayer> course;  ///< Shows the work from its beginning to its end.

 private:
  void HideTimer();

  engine::Ref<engine::ObjectPool> customTimerPool;  ///< In place of the display's common timers.
  Inplaceable<float> operationTime{1};
  FuelSource fuelSource;
  std::optional<FuelSource> usualFuelSource;  ///< Where it has been given another one.
  engine::Ref<engine::SceneObject> timerPos;  ///< Over the servant when there is none.

  float t = 0;  ///< Seconds that are left.
  engine::Ref<Timer> timer;
  bool fuelSpent = false, cancel = false;
};

}  // namespace Corvane
