#include "level/second_chance/second_chance_action.h"

#include "boosters/boosters_controller.h"
#include "engine/base/log.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

void UseBoosterAction::Execute() const {
  BoostersController& boosters = *BoostersController::Instance();
  boosters.AddFreeBooster(boosterName);
  boosters.ActivateBooster(boosterName);
  boosters.TrySpendBooster(boosterName);
}

/// At best, players earn twice as much as the level's goal asks for in that share of a level, and a smile or a key from
/// each guest.
static bool CanReachGoal(float seconds, int guests) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const IGuestObjective& guestObjective = *ObjectivesController::GuestsObjective;
  const float goal = float(score.CurrentGoal()), lacking = goal - float(score.CurrentScore());
  if (lacking * ObjectivesController::TimeObjective->MaxTime() > 2 * seconds * goal) return false;
  if (!guestObjective.IsActive()) return true;
  return score.CountsGuests() ? lacking <= float(guests)
                              : lacking * float(guestObjective.TotalGuests()) <= 2 * float(guests) * goal;
}

static float SecondsLeft() {
  return ObjectivesController::TimeObjective->MaxTime() - ObjectivesController::TimeObjective->Time();
}

bool AddGuestsAction::IsAvailable() const {
  const IGuestObjective& guests = *ObjectivesController::GuestsObjective;
  // They are happy with any room, so that none is the room of their dreams.
  if (ObjectivesController::ScoreObjective->Type() == ObjectiveType::MatchKey) return false;
  if (guests.IsAddGuestAvailable()) return CanReachGoal(SecondsLeft(), guests.GuestsLeft() + amount);
  engine::Log::Warning("Add guests isn't available for {}", ProgressController::Instance()->LevelId().String());
  return false;
}
void AddGuestsAction::Execute() const { ObjectivesController::GuestsObjective->AddGuests(amount); }

bool AddTimeAction::IsAvailable() const {
  return CanReachGoal(float(addSecondsAmount), ObjectivesController::GuestsObjective->GuestsLeft());
}
void AddTimeAction::Execute() const { ObjectivesController::TimeObjective->AddTime(float(addSecondsAmount)); }

bool ForgiveMistakesAction::IsAvailable() const {
  return CanReachGoal(SecondsLeft(), ObjectivesController::GuestsObjective->GuestsLeft());
}
void ForgiveMistakesAction::Execute() const {
  ObjectivesController::NoTrash->Reset();
  ObjectivesController::NoBanished->Reset();
  ObjectivesController::NoExpired->Reset();
  // Whoever came with the one who left would be the next.
  if (const LevelController* level = LevelController::Instance()) level->CheerUpGuests();
}

}  // namespace Corvane
