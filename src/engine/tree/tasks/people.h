#pragma once

#include <string>

#include "engine/tree/shared.h"
#include "engine/tree/task.h"

/// What people with a rig and a `Walker` do.
namespace engine::tasks {

/// Walks to an object and, once there, turns to another one: `<WalkTo place="/Marks/Bar" facing="/Chef"/>`. Without a
/// place it walks to the next of the walker's marks. It fails when no way leads there.
class WalkTo : public Task {
 public:
  static void Describe(Type<WalkTo>& type) { type.Field("place", &WalkTo::place).Field("facing", &WalkTo::facing); }
  void OnStart() override;
  TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  Shared<Ref<SceneObject>> place, facing;
};

/// Plays a clip of the rig: once, or again and again for so many `seconds`, or a chance time from there up to `most`.
class Perform : public Task {
 public:
  static void Describe(Type<Perform>& type);
  void OnStart() override;
  TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  Shared<std::string> clip{"idle"};
  Shared<float> seconds, most;
  float left = 0;
};

}  // namespace engine::tasks
