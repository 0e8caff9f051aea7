#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

/// Moves a point along the corners of a path: it speeds up, keeps its speed and brakes so that it stops at the last
/// corner. On a short way it brakes before it has reached full speed.
class PathMovement {
 public:
  enum class State { Acceleration, ConstantVelocity, Braking, Stopped, Paused };
  using Path = std::vector<Vec3>;

  State state = State::Stopped;
  float velocity = 0;
  float pathDistance = 0;

  /// Throws when there are no corners or the acceleration or the limit is 0.
  void Start(Path path, float maxVelocity, float acceleration, float initialVelocity,
             State initialState = State::Acceleration);
  /// Where the point is, `seconds` later.
  Vec3 Update(float seconds);

  /// A paused point glides to a halt on its way.
  void Pause(bool pause);
  void SetMaxVelocity(float value);

  static float CalculatePathDistance(const Path& path);

 private:
  void CalculatePathTiming();
  void Walk(float seconds);
  Vec3 GetPathPosition();

  Path path;
  float maxVelocity = 0, acceleration = 0;
  float walkedDistance = 0;

  float v0 = 0, v1 = 0;                  ///< The speed at the beginning and the top speed.
  float s0 = 0, s1 = 0, s2 = 0, s3 = 0;  ///< The way before, and during each phase.
  float tAcc = 0, tVel = 0, tBrake = 0;  ///< How long each phase takes.
  float t = 0;                           ///< Since the current phase began.
};

}  // namespace engine
