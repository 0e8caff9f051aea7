#include "level/second_chance/second_chance_action.h"

#include "boosters/boosters_controller.h"
#include "engine/base/log.h"
#include "level/objectives/objectives_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

void UseBoosterAction::Execute() const {
  BoostersController& boosters = *BoostersController::Instance();
  boosters.AddFreeBooster(boosterName);
  boosters.ActivateBooster(boosterName);
  boosters.TrySpendBooster(boosterName);
}

bool AddGuestsAction::IsAvailable() const {
  if (ObjectivesController::GuestsObjective->IsAddGuestAvailable()) return true;
  engine::Log::Warning("Add guests isn't available for {}", ProgressController::Instance()->LevelId().String());
  return false;
}
void AddGuestsAction::Execute() const { ObjectivesController::GuestsObjective->AddGuests(amount); }

/// At best, players earn twice as fast as the level's goal asks for.
static bool CanReachGoalWithin(int seconds) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const float lacking = float(score.CurrentGoal() - score.CurrentScore());
  return lacking * ObjectivesController::TimeObjective->MaxTime() <= 2 * float(seconds) * float(score.CurrentGoal());
}

bool AddTimeAction::IsAvailable() const {
  return ObjectivesController::GuestsObjective->AnyoneCanPay() && CanReachGoalWithin(addSecondsAmount);
}
void AddTimeAction::Execute() const { ObjectivesController::TimeObjective->AddTime(float(addSecondsAmount)); }

void ForgiveMistakesAction::Execute() const {
  ObjectivesController::NoTrash->Reset();
  ObjectivesController::NoBanished->Reset();
  ObjectivesController::NoExpired->Reset();
}

}  // namespace Corvane
