#include "level/objectives/guest_objective.h"

#include "configuration/level_info.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/guests/spawn_guest.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

/// Seconds between guests who come in addition.
static constexpr float additionalGuestDelay = 1;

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
  int left = std::max(0, totalGuests - guestsSpawned);
  const ObjectiveType goal = ObjectivesController::ScoreObjective->Type();
  for (const Guest* guest : engine::AtWork<Guest>::All()) left += guest->CanStillAddTo(goal);
  return left;
}

bool IGuestObjective::IsGoalOutOfReach() const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  return IsActive() && score.CountsGuests() && score.CurrentGoal() - score.CurrentScore() > GuestsLeft();
}

bool IGuestObjective::IsAddGuestAvailable() const { return AdditionalGuestSpawner::IsAvailable(); }

void IGuestObjective::AddGuests(int amount) {
  if (!IsAddGuestAvailable()) return;
  totalGuests += amount;
  EventManager::Fire(Objective_Update{Type()});
  AdditionalGuestSpawner::Spawn(amount, additionalGuestDelay);
}

}  // namespace Corvane
