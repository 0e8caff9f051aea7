#include "streak/golden_orders_logic.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/scene/at_work.h"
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

static int GetApproximateOrdersLeft() {
  const auto mayOrder = [](const Guest* guest) {
    const auto* moveIn = dynamic_cast<const MoveInOrder*>(guest->order.get());
    return !guest->IsEvicted() && !(moveIn && moveIn->IsMoveOut());
  };
  return int(std::ranges::count_if(engine::AtWork<Guest>::All(), mayOrder)) + MinOrdersForNotSpawned * GuestsToCome();
}

void GoldenOrdersLogic::HandleOrderAssigned(const PerformOrder::OrderAssigned& event) {
  const WinStreakController* streak = WinStreakController::Instance();
  if (!streak || streak->CurrentState() != StreakState::InProgress || !event.Order) return;
  if (LevelController::IsPayDoubled()) return;
  const Guest* guest = event.Order->guest.Get();
  if (guest && guest->InChildren<InAHurry>()) return;
  const int left = GetApproximateOrdersLeft();
  const float share = left > 0 ? float(goldenOrdersLeft) / float(left) : 0;
  if (!event.Order->Icon() || engine::Random::Get().Unit() >= share * share) return;
  event.Order->MakeGolden();
  --goldenOrdersLeft;
}

}  // namespace Corvane
