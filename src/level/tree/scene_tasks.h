#pragma once

#include <string>

#include "engine/time/tween.h"
#include "engine/tree/shared.h"
#include "engine/tree/task.h"

/// Small things that behaviours do to the scene and to each other.
namespace Corvane {

/// Finds a waypoint by its tag. Without one it fails, unless `returnSuccess`.
class FindWaypoint : public engine::Task {
 public:
  static void Describe(engine::Type<FindWaypoint>& type);
  engine::TaskStatus OnTick() override;

 protected:
  engine::Shared<std::string> waypointKey{""};

 private:
  bool returnSuccess = true;
  engine::Shared<engine::Ref<engine::SceneObject>> result;
  engine::Shared<bool> ignoreDisabled;
};

class FindWaypointShared final : public FindWaypoint {};

/// Throws something from where it is to where another thing is, and ends as it is caught.
class Toss : public engine::Task {
 public:
  static void Describe(engine::Type<Toss>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override { flight.Kill(); }

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> thing, to;
  float seconds = 0.8f, height = 140;
  engine::Tween flight;
};

class SetSpriteColor : public engine::Task {
 public:
  static void Describe(engine::Type<SetSpriteColor>& type) {
    type.Field("Target", &SetSpriteColor::Target).Field("Color", &SetSpriteColor::Color);
  }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> Target;
  engine::Shared<engine::Color> Color;
};

/// Shows or hides what a level shows on the edges of the screen.
class ToggleStageUI : public engine::Task {
 public:
  static void Describe(engine::Type<ToggleStageUI>& type) {
    type.Field("showUI", &ToggleStageUI::showUI).Field("instantAnimation", &ToggleStageUI::instantAnimation);
  }
  engine::TaskStatus OnTick() override;

 private:
  bool showUI = false, instantAnimation = false;
};

/// Writes a value into a variable of another tree: of its own object, unless another one is named.
class TransferSharedVariable : public engine::Task {
 public:
  static void Describe(engine::Type<TransferSharedVariable>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Value> targetValue;
  engine::Shared<std::string> targetValueName{""};  ///< That of `targetValue` when empty.
  engine::Shared<engine::Ref<engine::SceneObject>> targetSceneObject;
  engine::Shared<std::string> targetTree{""};
};

}  // namespace Corvane
