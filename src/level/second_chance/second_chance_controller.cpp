/*
 * Ties the objective that ends the level to an offer, checks that it can be used and paid for, and
 * carries it out. The count of used chances drives both the price and the choice of offer, and
 * starts again with each level.
 */
#include "level/second_chance/second_chance_controller.h"

#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"
#include "player/money/balance_controller.h"
#include "services/analytics/analytics_utils.h"

namespace Corvane {

const SecondChanceConfigs& SecondChanceController::Configs() { return ConfsController::Instance()->secondChance; }

int SecondChanceController::Cost() const {
  // With a base of 10 and a progression of 5, the third chance costs 10 + 2 * 5 = 20.
  return Configs().priceCrystals + usedChancesCount * Configs().priceProgressionCrystals;
}

bool SecondChanceController::HasEnoughCrystals() const { return BalanceController::Instance()->Cryst() >= Cost(); }

std::shared_ptr<ILevelObjective> SecondChanceController::StoppingObjective() {
  for (const auto& objective : ObjectivesController::Objectives())
    if (objective->IsActive() && objective->ForceLevelEnd()) return objective;
  return nullptr;
}

const SecondChanceConfigs::Offer* SecondChanceController::CurrentAvailableOffer() const {
  const auto stopping = StoppingObjective();
  if (!stopping || ConfsController::Instance()->IsLocked(LockNames::SecondChance)) return nullptr;
  return Configs().GetOffer(stopping->Type(), usedChancesCount);
}

bool SecondChanceController::IsSecondChanceAvailable() const {
  const SecondChanceConfigs::Offer* offer = CurrentAvailableOffer();
  return offer && offer->IsAvailableCompleteActions();
}

void SecondChanceController::UseSecondChance() {
  if (!HasEnoughCrystals() || !IsSecondChanceAvailable()) return;
  // Kept before the actions run, because they may change what stops the level and the event still
  // has to name it.
  const auto stopping = StoppingObjective();
  for (const auto& data : CurrentAvailableOffer()->actionsData) data.action->Execute();
  // The price is taken before the count goes up below, or the player would pay for the next
  // chance.
  BalanceController::Instance()->RemoveCryst(Cost(), {AnalyticsUtils::Source::SecondChance});
  EventManager::Fire(Game_SecondChanceUsed{++usedChancesCount, stopping});
}

void SecondChanceController::Init() { EventManager::Subscribe(this, &SecondChanceController::OnLevelStarted); }

}  // namespace Corvane
