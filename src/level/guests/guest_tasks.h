#pragma once

#include <vector>

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "level/rooms/suite_type.h"
#include "level/staff/servant_role.h"

namespace engine {
class Template;
class TreeAsset;
}  // namespace engine

/// What happens to guests in the behaviours of levels.
namespace Corvane {

class BaseWalker;
class RoomBase;

/// The guest counts as gone.
class EvictGuest : public engine::Task {
 public:
  engine::TaskStatus OnTick() override;
};

/// The guest takes any free suite of a kind that suits it, without the reception. It is angry when there is none.
class InstantMoveIn : public engine::Task {
 public:
  static void Describe(engine::Type<InstantMoveIn>& type) { type.Field("suitable", &InstantMoveIn::suitable); }
  engine::TaskStatus OnTick() override;

 private:
  std::vector<SuiteType> suitable;  ///< Any when there is none.
};

class InstantMoveOut : public engine::Task {
 public:
  engine::TaskStatus OnTick() override;
};

/// The guest gets into a car, which is taken from a pool if there is one, and rides along.
class SitToCar : public engine::Task {
 public:
  static void Describe(engine::Type<SitToCar>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> carsPool, car;
};

class ExitFromCar : public engine::Task {
 public:
  static void Describe(engine::Type<ExitFromCar>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> car;
  bool returnToPool = false, resetToIdle = false;
};

/// Whether a guest who lives in a suite is seen only within masks.
class RoomMask : public engine::Task {
 public:
  static void Describe(engine::Type<RoomMask>& type) { type.Field("maskIsActive", &RoomMask::maskIsActive); }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<bool> maskIsActive;
};

class WaitUntilInRoom : public engine::Task {
 public:
  static void Describe(engine::Type<WaitUntilInRoom>& type) { type.Field("room", &WaitUntilInRoom::room); }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> room;
};

/// Waits until the areas of both meet.
class WaitTriggerEnter : public engine::Task {
 public:
  static void Describe(engine::Type<WaitTriggerEnter>& type) { type.Field("trigger", &WaitTriggerEnter::trigger); }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> trigger;
};

/// Makes a guest out of a servant, for a scene in a story, and a servant again the next time.
class ConvertToGuest : public engine::Task {
 public:
  static void Describe(engine::Type<ConvertToGuest>& type);
  engine::TaskStatus OnTick() override;

 private:
  ServantRole servant = ServantRole::Bellboy;
  engine::TreeAsset* behavior = nullptr;
  engine::Template* referenceGuestBase = nullptr;
};

}  // namespace Corvane
