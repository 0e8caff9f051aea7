/*
 * Checks when the Rocket button shows: while somebody owns a Rocket, or when time runs short.
 */
#include "boosters/boosters_controller.h"
#include "level/level_test.h"

namespace Corvane {
namespace {

TEST_F(LevelTest, BoostersThatNobodyHasAreSeenOnlyWhenTheyCouldSaveTheDay) {
  ConfsController::Instance()->locks.Remove("Rocket");
  Begin("<score><gold>5000</gold></score><time_limit>15</time_limit>");
  const engine::SceneObject& rocket = *engine->scenes.FindObject("Rocket");
  // The hidden button stays in the scene with a scale of zero, so finding the object says nothing
  // about whether it is seen.
  const auto isSeen = [&] { return rocket.LocalScale().x > 0; };
  Wait(2);
  EXPECT_FALSE(isSeen());
  BoostersController::Instance()->AddBooster(BoosterName::Rocket, 1, {"gift"});
  Wait(1);
  EXPECT_TRUE(isSeen());
  BoostersController::Instance()->TrySpendBooster(BoosterName::Rocket);
  Wait(1);
  EXPECT_FALSE(isSeen());
  // The waits add up to 2 + 1 + 1 + 4 = 8 of the 15 seconds.
  Wait(4);
  EXPECT_TRUE(isSeen()) << "Time is nearly up.";
}

}  // namespace
}  // namespace Corvane
