/*
 * Checks how the score of a guest's mood follows an order, and which face it shows. Two templates
 * differ in instantDecay alone: without it the score changes once, when the order ends; with it
 * also while the guest waits. After plays one order from start to end on a fresh guest and returns
 * the score, which begins at 5.
 */
#include "level/guests/mood.h"

#include "engine/scene/template.h"
#include "game_types.h"
#include "level/guests/guest.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

class Moods : public engine::EngineTest {
 protected:
  Moods() {
    RegisterGameTypes(engine->types);
    for (const char* decay : {"false", "true"})
      File(std::string("guest-") + decay + ".xml", std::string(R"(<object><Guest/><object name="Mood">
        <Mood happy="Smile" angry="Frown" overrideSettings="true"><settings initialScore="5" fastScore="10"
          mediumScore="3" slowScore="-1" expiredScore="-20" happyThreshold="8" angryThreshold="0" instantDecay=")") +
                                                       decay + R"("/></Mood>
        <object name="Smile"/><object name="Frown"/></object></object>)");
  }
  /// After an order that was served, or not, so many seconds after it was placed; each stage takes 10.
  float After(const char* decay, float seconds, Order::State end) {
    Guest& guest = *engine->assets.Load<engine::Template>(std::string("guest-") + decay)->Copy().Get<Guest>();
    Frames(1);
    mood = guest.InChildren<Mood>();
    guest.order = std::make_shared<Order>();
    guest.order->Initialize(guest, {10, 10, 10}, {}, {}, nullptr, ServantRole::Bellboy);
    guest.order->SetState(Order::State::SERVABLE);
    // Half a second can be held exactly by a float, so the number of steps is exact: 5 seconds are
    // ten updates.
    for (float t = 0; t < seconds; t += 0.5f) guest.order->Update(0.5f);
    // After 35 seconds the 30 of patience are used up and the order has closed by itself; its
    // state must not be set again then.
    if (guest.order->GetState() == Order::State::SERVABLE) guest.order->SetState(end);
    return mood->Happiness();
  }
  bool Shows(const char* face) const { return mood->Object().Find(face)->Active(); }

  // Belongs to the latest guest, so Shows needs a call of After before it.
  Mood* mood = nullptr;
};

TEST_F(Moods, FollowHowOrdersAreServed) {
  using enum Order::State;
  // Served in the first stage: 5 + 10 = 15, which is above the happy threshold of 8.
  EXPECT_EQ(After("false", 5, COMPLETE), 15);
  EXPECT_TRUE(Shows("Smile") && !Shows("Frown"));
  // The second stage gives 5 + 3 = 8, the third 5 - 1 = 4.
  EXPECT_EQ(After("false", 15, COMPLETE), 8);
  EXPECT_EQ(After("false", 25, COMPLETE), 4);
  // Expired: 5 - 20 = -15, below the angry threshold of 0.
  EXPECT_EQ(After("false", 35, EXPIRED), -15);
  EXPECT_TRUE(!Shows("Smile") && Shows("Frown"));

  // While they wait: at the beginning of each later stage, and once more when it is nearly over.
  EXPECT_EQ(After("true", 9, COMPLETE), 15);
  // The 3 were added when the second stage began, and serving adds nothing more. At 19 seconds
  // that stage is nearly over, so they are added again: 5 + 3 + 3 = 11.
  EXPECT_EQ(After("true", 12, COMPLETE), 8);
  EXPECT_EQ(After("true", 19, COMPLETE), 11);
  EXPECT_EQ(After("true", 35, EXPIRED), 5 + 3 + 3 - 1 - 1 - 20);
}

}  // namespace
}  // namespace Corvane
