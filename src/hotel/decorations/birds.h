#pragma once

#include <array>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "hotel/camera/camera_config.h"

namespace Corvane {

struct Level_Out;
struct Level_Prepare;
struct Level_Started;

/// A place where birds sit. They walk between those of the same layer, and fly to others.
class BirdNest : public engine::Component {
 public:
  static void Describe(engine::Type<BirdNest>& type) {
    type.Field("layer", &BirdNest::layer).Field("looksTo", &BirdNest::looksTo);
  }
  int layer = 0;
  float looksTo = 0;  ///< -1 when its bird has to look to the left, 1 when to the right.
};

/// Sits on one nest after another. Its animator knows "Sit", "Walk" and "Fly".
class Bird : public engine::Component {
 public:
  using Vec3 = engine::Vec3;

  static void Describe(engine::Type<Bird>& type);

  void OnStart() override;
  void OnDeactivate() override;

  /// The flat arc of a flight: waypoints, each with the control points at the start and at the end of the way there.
  std::array<Vec3, 6> GetPath(const Vec3& source, const Vec3& target) const;

 protected:
  virtual engine::SceneObject* FirstNests() const = 0;
  /// What it does when it has come to rest.
  virtual void Pose() = 0;

  /// Leaves for one of the nests below `root` at once.
  void SetNests(const engine::SceneObject& root);
  engine::Animator& Moves() const { return Needed(Get<engine::Animator>()); }

  float pauseBeforeWalk = 0;

 private:
  static Vec3 GetMedianIntersectionPoint(const Vec3& a, const Vec3& b);
  void TakeNests(const engine::SceneObject& root);
  BirdNest* AnyNest() const;
  bool HasFreeWay(const BirdNest& target) const;
  engine::Routine Live(bool waits);
  void MoveTo(BirdNest& target);
  /// The pictures look to the left.
  void Face(float towards);
  void Arrive();

  float wayPointMiddleSmoothCoef = 0.05f;
  std::vector<engine::Ref<BirdNest>> nests;
  engine::Ref<BirdNest> nest;  ///< Where it is, or on its way to.
  engine::RoutineHandle coro;
  engine::Sequence seq;
};

/// Lives on the hotel's front between levels, and comes inside with the guests.
class DoveScript : public Bird {
 public:
  static void Describe(engine::Type<DoveScript>& type);
  DoveScript() { pauseBeforeWalk = 0.25f; }

 private:
  using Nests = engine::Ref<engine::SceneObject>;

  engine::SceneObject* FirstNests() const override { return LobbyNests.Get(); }
  void Pose() override;
  void MoveInto(const Nests& root, CameraLayer layer);
  void OnLevelPrepare(const Level_Prepare&) { MoveInto(PrepareToGameNests, CameraLayer::Interior); }
  void OnLevelStarted(const Level_Started&) { MoveInto(GameNests, CameraLayer::Interior); }
  void OnLevelOut(const Level_Out&) { MoveInto(LobbyNests, CameraLayer::Facade); }

  Nests LobbyNests, PrepareToGameNests, GameNests;
};

/// Always has the same nests, and four ways to pass the time: the triggers "Idle0" to "Idle3".
class ParrotScript : public Bird {
 public:
  static void Describe(engine::Type<ParrotScript>& type);

 private:
  engine::SceneObject* FirstNests() const override { return Nests.Get(); }
  void Pose() override;

  engine::Ref<engine::SceneObject> Nests;
};

}  // namespace Corvane
