/*
 * Counts the guests of a level and judges from those present whether the score can still be
 * reached. IsGoalOutOfReach compares what is missing with all guests who could still add to it,
 * whereas IsGoalWithinReach counts only what present guests are about to bring. Both read the
 * shared ScoreObjective without a check, so it has to exist before they are asked.
 */
#include "level/objectives/guest_objective.h"

#include <algorithm>
#include <functional>

#include "configuration/level_info.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/guests/spawn_guest.h"
#include "level/hud/bonus.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

/// Seconds between guests who come in addition.
static constexpr float additionalGuestDelay = 1;

// The subscriptions made in Start refer to this object and must not outlive it.
IGuestObjective::~IGuestObjective() { EventManager::Drop(this); }

void IGuestObjective::Reload(const LevelInfo& level) {
  totalGuests = level.guests;
  Reset();
}

void IGuestObjective::Start() {
  EventManager::Subscribe(this, &IGuestObjective::OnGuestServed);
  EventManager::Subscribe(this, &IGuestObjective::OnGuestArrived);
}

bool IGuestObjective::ForceLevelEnd() const {
  return IsGoalOutOfReach() || (guestsServed >= totalGuests && !ObjectivesController::ScoreObjective->IsComplete());
}

void IGuestObjective::SetGuestsServed(int value) {
  guestsServed = value;
  EventManager::Fire(Objective_Update{Type()});
}

void IGuestObjective::SetGuestsSpawned(int value) {
  guestsSpawned = value;
  EventManager::Fire(Objective_Update{Type()});
}

int IGuestObjective::GuestsLeft() const {
  // With 10 guests in total and 7 spawned, 3 are still to come; those present who can still add
  // are counted on top. More may have spawned than planned, hence the lower bound of 0.
  int left = std::max(0, totalGuests - guestsSpawned);
  const ObjectiveType goal = ObjectivesController::ScoreObjective->Type();
  for (const Guest* guest : engine::AtWork<Guest>::All()) left += guest->CanStillAddTo(goal);
  return left;
}

bool IGuestObjective::IsGoalOutOfReach() const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // Each guest left is taken as one point: with a goal of 20 and a score of 14, 6 guests left
  // still suffice, 5 do not.
  return IsActive() && score.CountsGuests() && score.CurrentGoal() - score.CurrentScore() > GuestsLeft();
}

/// What they bring besides their orders. Some share a tip.
static int TipsOf(const std::vector<Guest*>& guests) {
  if (ObjectivesController::ScoreObjective->Type() != ObjectiveType::Gold) return 0;
  int sum = 0;
  // Goes through the tips rather than the guests, so that a tip shared by two of them is added
  // once.
  for (const Bonus* tip : engine::AtWork<Bonus>::All())
    if (std::ranges::any_of(guests, [=](const Guest* one) { return tip->DependsOn(*one); })) sum += tip->Worth();
  return sum;
}

/// At the desk or on the way there, for a check-out or for a suite that nobody lives in. Where it is not guests that
/// count, also whoever sees the staff coming or has promised a tip.
static bool CanAddToGoal(Guest* guest) {
  const ObjectiveType goal = ObjectivesController::ScoreObjective->Type();
  const auto* stay = dynamic_cast<const MoveInOrder*>(guest->order.get());
  if (!ObjectivesController::ScoreObjective->CountsGuests())
    return guest->IsServed() || guest->SeesItsWish() || TipsOf({guest}) > 0 ||
           (stay && stay->IsMoveOut() && !stay->IsOver());
  if (!stay || stay->IsOver() || !guest->CanStillAddTo(goal)) return false;
  // A check-out counts only towards smiles, and a check-in only towards other goals that count
  // guests.
  if (stay->IsMoveOut() || goal == ObjectiveType::Smile) return stay->IsMoveOut() && goal == ObjectiveType::Smile;
  return engine::AtWork<Suite>::First([=](const Suite& suite) { return !suite.Owner() && stay->IsRight(suite); });
}

bool IGuestObjective::IsGoalWithinReach() const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  std::vector<Guest*> hopes = engine::AtWork<Guest>::All();
  std::erase_if(hopes, std::not_fn(&CanAddToGoal));
  // Tips are summed for the whole group, not per guest. With a goal of 100, a score of 70, tips of
  // 10 and orders worth 12 and 8, nothing is missing and the goal is within reach.
  int missing = score.CurrentGoal() - score.CurrentScore() - TipsOf(hopes);
  for (const Guest* one : hopes) missing -= score.Worth(*one->order);
  // A goal already reached gives false.
  return !score.IsComplete() && missing <= 0;
}

bool IGuestObjective::IsAddGuestAvailable() const { return AdditionalGuestSpawner::IsAvailable(); }

void IGuestObjective::AddGuests(int amount) {
  if (!IsAddGuestAvailable()) return;
  // Raised before they spawn, so that GuestsLeft counts the newcomers while they are still on
  // their way.
  totalGuests += amount;
  EventManager::Fire(Objective_Update{Type()});
  AdditionalGuestSpawner::Spawn(amount, additionalGuestDelay);
}

}  // namespace Corvane
