/*
 * Passes each second chance on to the effects object of the level being played. That object enters
 * itself in a shared pointer when it is built and leaves it when destroyed, so the actions carry
 * only their amounts. Using one without such an object throws.
 */
#include "meta/second_chance/second_chance_action.h"

#include <stdexcept>

#include "core/values/game_answers.h"
#include "engine/base/log.h"

namespace Corvane {

namespace {

SecondChanceEffects* current = nullptr;

SecondChanceEffects& Effects() {
  if (!current) throw std::logic_error("a second chance is used while no level is played");
  return *current;
}

}  // namespace

SecondChanceEffects::SecondChanceEffects() { current = this; }
SecondChanceEffects::~SecondChanceEffects() {
  // When a new object is built before the old one goes, the pointer already belongs to the new one
  // and must stay.
  if (current == this) current = nullptr;
}

void UseBoosterAction::Execute() const { Effects().UseBoosterForFree(boosterName); }

bool AddGuestsAction::IsAvailable() const {
  if (Effects().IsAddGuestAvailable()) return true;
  engine::Log::Warning("Add guests isn't available for {}", GameAnswers::Get().currentLevel().String());
  return false;
}
void AddGuestsAction::Execute() const { Effects().AddGuests(amount); }

void AddTimeAction::Execute() const { Effects().AddTime(addSecondsAmount); }

void ForgiveMistakesAction::Execute() const { Effects().ForgiveMistakes(); }

}  // namespace Corvane
