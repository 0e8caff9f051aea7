#pragma once

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "hotel/places/scene_position.h"
#include "values/inplaceable.h"

/// What behaviours do to stations.
namespace Corvane {

/// Gives a station another tank to burn from.
class SetFuelSource : public engine::Task {
 public:
  static void Describe(engine::Type<SetFuelSource>& type);
  engine::TaskStatus OnTick() override;

 private:
  SceneObject target, fuelTank;
  engine::Shared<float> cost;
};

/// A station takes another time as long as this lasts.
class OverrideInteractionTime : public engine::Task {
 public:
  static void Describe(engine::Type<OverrideInteractionTime>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override { return engine::TaskStatus::Running; }
  void OnEnd() override;

 private:
  SceneObject target;
  engine::Shared<float> time;
  engine::Ref<engine::SceneObject> station;
  Inplaceable<float> interactValue, prodValue;
};

/// Makes a thing after a while.
class SpawnItem : public engine::Task {
 public:
  static void Describe(engine::Type<SpawnItem>& type);
  void OnStart() override { t = operationTime; }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> item, at, result;
  engine::Shared<float> operationTime;
  float t = 0;
};

}  // namespace Corvane
