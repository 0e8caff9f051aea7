/*
 * Gives a guest an order with chosen stage lengths, moves its clock by hand and checks speed,
 * warning, reward and state. Ask writes an order asset, loads it, creates the order for a new
 * guest and makes it servable. From there Update advances the patience without any frames, and the
 * guest's decay signal is written down in `told`. Decks, which pick one of several order assets,
 * are tested at the end.
 */
#include "level/orders/order.h"

#include "game_types.h"
#include "level/guests/guest.h"
#include "level/guests/patience.h"
#include "level/orders/order_asset.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using State = Order::State;

/// A guest who orders something and waits.
class Orders : public engine::EngineTest {
 protected:
  Orders() { RegisterGameTypes(engine->types); }
  std::shared_ptr<Order> Ask(const std::string& stages) {
    // The counter gives each call an asset name of its own, so a second Ask in the same test
    // cannot meet the first one's asset.
    const std::string name = "order" + std::to_string(++asked);
    File(name + ".xml", "<CustomRoutineOrder config='" + stages + "' rewardConfig='9 6 3'/>");
    guest = engine::SceneObject::Make("Guest").Add<Guest>();
    guest->order = engine->assets.Load<OrderAsset>(name)->CreateOrder(*guest);
    guest->OnOrderDecay.Add(this, &Orders::OnDecay);
    guest->order->SetState(State::SERVABLE);
    return guest->order;
  }
  void OnDecay(const std::shared_ptr<Order>& order) {
    told += engine::EnumName(order->GetSpeed()) + (order->DecayWarning() ? "! " : " ");
  }
  // Empties the record while reading it, so each step is compared with its own signals only.
  std::string Told() { return std::exchange(told, {}); }

  engine::Ref<Guest> guest;
  std::string told;
  int asked = 0;
};

TEST_F(Orders, PatienceRunsThroughThreeStages) {
  const auto order = Ask("10 8 2");
  // The seconds add up to exactly 20, the sum of the stages. After 7 seconds 3 are left of the
  // first stage, which brings "FAST! ". The last stage is only 2 seconds long, so its start and
  // its warning fall into the same update.
  const struct {
    float seconds;
    const char* told;
    int gold;
  } steps[] = {{6.5f, "", 9},      {0.5f, "FAST! ", 9},   {3, "MEDIUM ", 6},
               {7, "MEDIUM! ", 6}, {1, "SLOW SLOW! ", 3}, {2, "", 3}};
  for (const auto& step : steps) {
    order->Update(step.seconds);
    EXPECT_EQ(Told(), step.told) << order->GetRemainingTime();
    EXPECT_EQ(order->GetReward().Gold.Calculate(), step.gold) << order->GetRemainingTime();
  }
  EXPECT_EQ(order->GetState(), State::SERVABLE) << "in its very last moment";
  order->Renew();
  EXPECT_EQ(Told(), "FAST ");
  // Neither an order in service nor a paused one loses patience, so both updates of 30 seconds
  // leave the full 20. Expiry takes a step beyond zero, and no Renew brings the order back from
  // it.
  order->SetState(State::IN_SERVICE);
  order->Update(30);
  order->SetState(State::SERVABLE);
  order->Pause = true;
  order->Update(30);
  EXPECT_EQ(order->GetRemainingTime(), 20);
  order->Pause = false;
  order->Update(20.1f);
  EXPECT_EQ(order->GetState(), State::EXPIRED);
  order->Renew();
  EXPECT_EQ(order->GetState(), State::EXPIRED);
}

TEST_F(Orders, SomeWaitForEver) {
  const auto patient = Ask("1 1 1 forever");
  patient->Update(100);
  EXPECT_EQ(patient->GetState(), State::SERVABLE);
  EXPECT_FALSE(patient->DecayWarning());
  EXPECT_EQ(patient->StageDecay(), 0);
  // What remains is the share of the last of three equal stages.
  EXPECT_FLOAT_EQ(patient->PatienceLeft(), 1 / 3.0f) << "never empty, and never full again";

  const auto golden = Ask("5 5 5");
  // 9 of 15 seconds are left, which is 0.6.
  golden->Update(6);
  EXPECT_FLOAT_EQ(golden->PatienceLeft(), 0.6f) << "a new stage does not fill it up";
  golden->Update(1);
  // Turning golden fills the patience up again from 8 to 15 seconds and stops the clock there.
  golden->MakeGolden();
  golden->Update(100);
  EXPECT_EQ(golden->GetSpeed(), Order::Speed::FAST);
  EXPECT_EQ(golden->GetRemainingTime(), 15);

  const auto none = Ask("0 0 4");
  none->Update(4.1f);
  EXPECT_EQ(none->GetState(), State::EXPIRED) << "also without the first stages";
}

TEST_F(Orders, AMorePatientGuestStaysAtItsPlaceInTheStage) {
  const auto order = Ask("10 10 10");
  // Half of the second stage is gone, 15 of 30 seconds. The modifier doubles each stage to 20, but
  // the order takes this over only when it becomes servable again. It then keeps its place: 10
  // seconds of the second stage and 20 of the third make 30.
  order->Update(15);
  Patience::PatienceMod twice;
  twice.fast = twice.medium = twice.slow = {0, 1, 0, 0};
  twice.Apply(guest->Object());
  EXPECT_EQ(order->GetRemainingTime(), 15) << "from the next order on";
  order->SetState(State::IN_SERVICE);
  order->SetState(State::SERVABLE);
  EXPECT_EQ(order->GetRemainingTime(), 30);
  EXPECT_EQ(order->StageDecay(), 0.5f);
  EXPECT_EQ(guest->currentOrderConfig.Total(), 60);
}

TEST_F(Orders, DecksGiveOutEachOptionOnce) {
  File("a.xml", "<CustomRoutineOrder config='1 1 1'/>");
  File("b.xml", "<CustomRoutineOrder config='2 2 2'/>");
  File("deck.xml", "<OrderDeck options='a b'/>");
  File("empty.xml", "<OrderDeck/>");
  Guest& who = engine::SceneObject::Make("Guest").Add<Guest>();
  auto& deck = *engine->assets.Load<OrderAsset>("deck");
  // The deck asset remembers what it has dealt, so two draws use up both options. With independent
  // draws, eight rounds of differing pairs would have a chance of 1 in 256.
  for (int round = 0; round < 8; ++round)
    EXPECT_NE(deck.CreateOrder(who)->asset, deck.CreateOrder(who)->asset) << round;
  EXPECT_EQ(engine->assets.Load<OrderAsset>("empty")->CreateOrder(who), nullptr);
}

}  // namespace
}  // namespace Corvane
