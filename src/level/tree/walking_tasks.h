#pragma once

#include "hotel/comments/bark.h"
#include "hotel/people/base_walker.h"
#include "hotel/people/emote_tasks.h"
#include "hotel/places/scene_position.h"
#include "level/tree/directed.h"

/// What behaviours do to let people walk, turn and talk.
namespace Corvane {

/// Walks there. It fails when there is no way, or when somebody else sends the person elsewhere.
class GoTo : public engine::Task, public BaseWalker::IMovementSource {
 public:
  static void Describe(engine::Type<GoTo>& type) { type.Field("position", &GoTo::position); }
  void OnStart() override;
  engine::TaskStatus OnTick() override { return status; }
  void OnEnd() override;

  void OnDestinationReached() override { status = engine::TaskStatus::Success; }
  void OnDestinationChanged() override { status = engine::TaskStatus::Failure; }

 private:
  ScenePosition position;
  engine::Ref<BaseWalker> personWalker;
  engine::TaskStatus status = engine::TaskStatus::Inactive;
};

/// A variable that only the other person's tree has a value for is taken from there.
class DirectedGoTo final : public Directed<GoTo> {};

class DirectedEmote final : public Directed<PlayEmote> {};

class DirectedBark final : public Directed<Bark> {};

/// Puts the person there at once; its own unless another one is named.
class TeleportTo : public engine::Task {
 public:
  static void Describe(engine::Type<TeleportTo>& type);
  engine::TaskStatus OnTick() override;

 private:
  ScenePosition position;
  engine::Shared<engine::Ref<engine::SceneObject>> character;
};

/// Turns towards the target or, without one, to a side.
class Face : public engine::Task {
 public:
  enum class Direction { Left, Right, Flip };

  static void Describe(engine::Type<Face>& type) {
    type.Field("target", &Face::target).Field("direction", &Face::direction);
  }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> target;
  Direction direction = Direction::Left;
};

/// Turns towards the viewer, on the side of the target.
class FaceCamera : public engine::Task {
 public:
  static void Describe(engine::Type<FaceCamera>& type) { type.Field("target", &FaceCamera::target); }
  engine::TaskStatus OnTick() override;

 private:
  ScenePosition target;
};

/// Turns in one of the eight directions: towards the target, the way that the target itself points, or a given one.
class FaceCompass : public engine::Task {
 public:
  static void Describe(engine::Type<FaceCompass>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> target;
  engine::Shared<bool> matchFacing, faceAway;
  CharacterFacing direction = CharacterFacing::N;
};

}  // namespace Corvane
