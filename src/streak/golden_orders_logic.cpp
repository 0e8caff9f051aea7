#include "streak/golden_orders_logic.h"

#include <algorithm>
#include <utility>

#include "engine/base/random.h"
#include "engine/scene/at_work.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/in_a_hurry.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "streak/win_streak_controller.h"

namespace Corvane {

/// How many orders a guest who has not come yet is counted for.
static constexpr int MinOrdersForNotSpawned = 3;
/// A level ends with its goal. So many come until then.
static constexpr float UsualGuests = 4;

static int GuestsToCome() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const float missing = 1 - float(score.CurrentScore()) / float(std::max(1, score.CurrentGoal()));
  const int untilGoal = int(std::max(0.0f, missing) * UsualGuests);
  const IGuestObjective& guests = *ObjectivesController::GuestsObjective;
  return guests.IsActive() ? std::clamp(guests.TotalGuests() - guests.GuestsSpawned(), 0, untilGoal) : untilGoal;
}

static bool MayOrder(const Guest* guest) {
  const auto* moveIn = dynamic_cast<const MoveInOrder*>(guest->order.get());
  return !guest->IsEvicted() && !(moveIn && moveIn->IsMoveOut());
}

static int GetApproximateOrdersLeft() {
  return int(std::ranges::count_if(engine::AtWork<Guest>::All(), MayOrder)) + MinOrdersForNotSpawned * GuestsToCome();
}

void GoldenOrdersLogic::HandleOrderAssigned(const PerformOrder::OrderAssigned& event) {
  const WinStreakController* streak = WinStreakController::Instance();
  if (!streak || streak->CurrentState() != StreakState::InProgress || !event.Order) return;
  if (LevelController::IsPayDoubled()) return;
  const Guest* guest = event.Order->guest.Get();
  // Who pays was often tapped before, and then no gold would be seen.
  if (guest && (!MayOrder(guest) || guest->InChildren<InAHurry>())) return;
  const int left = GetApproximateOrdersLeft();
  const float share = left > 0 ? float(goldenOrdersLeft) / float(left) : 0;
  // Each comes soon after the one before, so that all see as many as were promised.
  constexpr int soon = 7;
  const bool isAwaited = goldenOrdersLeft > 0 && ++ordersSince >= soon;
  if (!event.Order->Icon() || (!isAwaited && engine::Random::Get().Unit() >= share * share)) return;
  ordersSince = 0;
  event.Order->MakeGolden();
  --goldenOrdersLeft;
}

/// Until there is room for the words long enough.
static engine::Routine Say(std::string term, std::shared_ptr<Order> order) {
  constexpr float readingTime = 2.4f;
  engine::Ref<BarkBubble> words;
  while (order->GetState() == Order::State::SERVABLE && !LevelController::IsPayDoubled()) {
    const Guest* guest = order->guest.Get();
    BarkController* barks = BarkController::Instance();
    if (!barks || !guest || !guest->bubblePin) co_return;
    words = barks->PlayFor(readingTime, *guest->bubblePin, term);
    co_await engine::Until([words] { return !words || words->IsRead() || !words->Object().Active(); });
    if (!words || words->IsRead()) co_return;
  }
}

void GoldenOrdersLogic::TellPay(const Order::StateChange& change) {
  const bool isSeen = change.prevState == Order::State::NON_SERVABLE && change.state == Order::State::SERVABLE;
  LevelController* level = LevelController::Instance();
  if (!level || !isSeen || !change.order->IsGolden() || std::exchange(isPayTold, true)) return;
  level->Start(Say("Guests/Golden", change.order));
}

}  // namespace Corvane
