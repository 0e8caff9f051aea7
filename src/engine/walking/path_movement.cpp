/*
 * Moves a point along a line of corners in three phases: speeding up, steady speed and braking.
 * CalculatePathTiming plans the length and duration of each phase from the present speed and
 * place, Walk evaluates that plan by time, and GetPathPosition turns the walked distance into a
 * point. The plan holds only for the limit and speed it was made with, so a new limit while
 * moving, or the end of a pause, makes a new one.
 */
#include "engine/walking/path_movement.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

void PathMovement::Start(Path corners, float limit, float rate, float initialVelocity, State initialState) {
  // GetPathPosition relies on there being a last corner.
  if (corners.empty()) throw std::invalid_argument("a path without corners");
  path = std::move(corners);
  pathDistance = CalculatePathDistance(path);
  walkedDistance = 0;
  maxVelocity = limit;
  acceleration = rate;
  velocity = initialVelocity;
  state = initialState;
  CalculatePathTiming();
}

float PathMovement::CalculatePathDistance(const Path& path) {
  float distance = 0;
  for (size_t i = 1; i < path.size(); ++i) distance += (path[i] - path[i - 1]).Length();
  return distance;
}

/// Plans the rest of the way from the current speed.
void PathMovement::CalculatePathTiming() {
  if (acceleration == 0) throw std::invalid_argument("acceleration - can not be null otherwise it will produce NaN");
  if (maxVelocity == 0) throw std::invalid_argument("v1 - can not be null otherwise it will produce NaN");
  s0 = walkedDistance;
  const float distance = std::max(0.0f, pathDistance - walkedDistance);
  v0 = std::min(velocity, maxVelocity);
  // The top speed if there were no limit, squared: speeding up from v0 and braking to 0 must
  // together fill the distance. From rest, 10 units at an acceleration of 2 give 20, a speed of
  // about 4.5.
  const float peakSquared = v0 * v0 / 2 + distance * acceleration;
  s2 = tVel = 0;
  if (v0 * v0 > peakSquared) {
    // Too fast to stop in time: the speed drops at once.
    v0 = v1 = std::sqrt(peakSquared);
  } else if (peakSquared > maxVelocity * maxVelocity) {
    v1 = maxVelocity;
    // What speeding up and braking leave over. With a limit of 3 in the same example it is 10 - 18
    // / 4 = 5.5, and the two other phases take 2.25 each.
    s2 = distance - (2 * maxVelocity * maxVelocity - v0 * v0) / (2 * acceleration);
    tVel = s2 / maxVelocity;
  } else {
    v1 = std::sqrt(peakSquared);
  }
  velocity = v0;
  t = 0;
  tAcc = (v1 - v0) / acceleration;
  tBrake = v1 / acceleration;
  s1 = (v0 + v1) / 2 * tAcc;
  s3 = v1 / 2 * tBrake;
}

/// Each phase hands the time that it leaves over to the next one.
void PathMovement::Walk(float seconds) {
  t += seconds;
  if (state == State::Acceleration) {
    velocity = v0 + acceleration * std::min(t, tAcc);
    // When a long step runs past the phase, this value is replaced below by one counted from the
    // planned lengths, so errors do not pile up.
    walkedDistance = s0 + v0 * t + acceleration * t * t / 2;
    if (t < tAcc) return;
    t -= tAcc;
    state = State::ConstantVelocity;
  }
  if (state == State::ConstantVelocity) {
    velocity = v1;
    walkedDistance = s0 + s1 + v1 * t;
    // On a short way tVel is 0, and braking follows within the same step.
    if (t < tVel) return;
    t -= tVel;
    state = State::Braking;
  }
  velocity = std::max(0.0f, v1 - acceleration * t);
  walkedDistance = s0 + s1 + s2 + v1 * t - acceleration * t * t / 2;
  if (t < tBrake) return;
  walkedDistance = s0 + s1 + s2 + s3;
  state = State::Stopped;
}

Vec3 PathMovement::Update(float seconds) {
  if (state == State::Paused) {
    // The glide of a pause is stepped directly and leaves the plan behind, which is why Pause
    // plans anew on resuming.
    walkedDistance += velocity * seconds;
    velocity = std::max(0.0f, velocity - acceleration * seconds);
  } else if (state != State::Stopped) {
    Walk(seconds);
  }
  return GetPathPosition();
}

void PathMovement::Pause(bool pause) {
  if (pause == (state == State::Paused) || state == State::Stopped) return;
  state = pause ? State::Paused : State::Acceleration;
  if (!pause) CalculatePathTiming();
}

void PathMovement::SetMaxVelocity(float value) {
  maxVelocity = value;
  // While paused the new limit is only kept; the plan made on resuming uses it.
  if (state == State::Stopped || state == State::Paused) return;
  CalculatePathTiming();
  state = State::Acceleration;
}

Vec3 PathMovement::GetPathPosition() {
  // Also ends a paused glide that reaches the last corner.
  if (walkedDistance >= pathDistance) {
    state = State::Stopped;
    return path.back();
  }
  float left = walkedDistance;
  for (size_t i = 1; i < path.size(); ++i) {
    const float length = (path[i] - path[i - 1]).Length();
    // Two equal corners in a row make a piece of length 0, which must not become a divisor.
    if (left <= length && length > 0) return Lerp(path[i - 1], path[i], left / length);
    left -= length;
  }
  // Reached when rounding leaves a little over after the last piece.
  return path.back();
}

}  // namespace engine
