/*
 * Checks movement along a path in steps of time: it speeds up, walks at its limit and brakes to
 * stop at the last corner. Start() takes the path, the highest speed, the acceleration and the
 * speed to begin with; Update() moves on by a time and returns the place.
 */
#include "engine/walking/path_movement.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace engine {

using State = PathMovement::State;
// It is 4 + 6 = 10 long, and x + y is the distance walked. The doubled corner makes a piece of no
// length.
const PathMovement::Path Corner = {{0, 0}, {4, 0}, {4, 0}, {4, 6}};

TEST(PathMovement, SpeedsUpWalksAndStopsAtTheLastCorner) {
  for (float step : {0.01f, 0.25f, 0.7f, 6.5f}) {
    PathMovement movement;
    movement.Start(Corner, 2, 2, 0);
    float time = 0;
    while (movement.state != State::Stopped) {
      const Vec3 place = movement.Update(step);
      time += step;
      if (time > 1 && time < 5) EXPECT_NEAR(place.x + place.y, 1 + 2 * (time - 1), 0.001f);
    }
    // Speeding up and braking take one second and 1 unit each, and the 8 units between them go at
    // speed 2: 1 + 4 + 1 = 6.
    EXPECT_NEAR(time, 6, std::max(step, 0.02f));
    EXPECT_EQ(movement.Update(step), Corner.back()) << "it stays there";
    EXPECT_NEAR(movement.velocity, 0, 0.001f);
  }
}

TEST(PathMovement, BrakesHalfwayOnAShortPath) {
  PathMovement movement;
  movement.Start({{0, 0}, {1, 0}}, 2, 2, 0);
  // Half a unit at an acceleration of 2 leads to a speed of sqrt(2 * 2 * 0.5) = 1.41, still below
  // the limit of 2, after 1.41 / 2 = 0.707 seconds.
  movement.Update(std::sqrt(0.5f));
  EXPECT_NEAR(movement.velocity, std::sqrt(2.0f), 0.001f);
  EXPECT_NEAR(movement.Update(0).x, 0.5f, 0.001f);
}

TEST(PathMovement, GlidesWhilePausedAndGoesOnFromThere) {
  PathMovement movement;
  movement.Start(Corner, 2, 5, 2);
  movement.Update(0.5f);
  movement.Pause(true);
  // 1 so far, plus 0.1 seconds at the old speed of 2. Only then is 5 * 0.1 taken off, leaving 1.5.
  EXPECT_NEAR(movement.Update(0.1f).x, 1.2f, 0.001f);
  EXPECT_NEAR(movement.velocity, 1.5f, 0.001f);
  for (int i = 0; i < 10; ++i) movement.Update(0.1f);
  EXPECT_EQ(movement.velocity, 0);
  const float halted = movement.Update(0).x;
  movement.Pause(false);
  EXPECT_NEAR(movement.Update(0.1f).x, halted + 0.025f, 0.001f);
}

TEST(PathMovement, NeverJumpsWhenItsLimitChanges) {
  PathMovement movement;
  // It would begin with a speed of 9, which has to be held back from the first step on.
  movement.Start(Corner, 2, 2, 9);
  float before = 0;
  for (int i = 0; i < 400 && movement.state != State::Stopped; ++i) {
    if (i % 20 == 10) movement.SetMaxVelocity(i % 40 == 10 ? 0.5f : 3);
    const Vec3 place = movement.Update(0.05f);
    EXPECT_GE(place.x + place.y, before);
    EXPECT_LE(place.x + place.y, before + 3 * 0.05f + 0.001f);
    before = place.x + place.y;
  }
  EXPECT_EQ(movement.state, State::Stopped);
  EXPECT_NEAR(before, 10, 0.001f);
}

TEST(PathMovement, RefusesWhatHasNoEnd) {
  PathMovement movement;
  EXPECT_THROW(movement.Start({{0, 0}, {1, 0}}, 1, 0, 0), std::invalid_argument);
  EXPECT_THROW(movement.Start({{0, 0}, {1, 0}}, 0, 1, 0), std::invalid_argument);
  EXPECT_THROW(movement.Start({}, 1, 1, 0), std::invalid_argument);
  movement.Start({{3, 3}}, 1, 1, 0);
  EXPECT_EQ(movement.Update(0.1f), Vec3(3, 3));
  EXPECT_EQ(movement.state, State::Stopped);
}

}  // namespace engine
