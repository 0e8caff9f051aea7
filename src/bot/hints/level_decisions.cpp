#include "bot/hints/level_decisions.h"

#include "bot/auto_bot.h"
#include "engine/base/log.h"
#include "hotel/people/alps_guest.h"
#include "hotel/places/waypoint.h"
#include "level/guests/guest.h"
#include "level/interactables/timed_interactable.h"
#include "level/items/item_heap.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/order_asset.h"
#include "level/staff/servant.h"
#include "level/stations/fireplace.h"
#include "level/stations/fuel_tank.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

/// Of the waypoint's object, or null.
template <class T>
static T* FindAt(const std::string& tag) {
  const engine::SceneObject* object = Waypoint::TryGetEnabledFast(tag);
  return object ? object->Get<T>() : nullptr;
}

bool DecisionAnd::Decide() {
  return std::ranges::all_of(decisions, [](const auto& one) { return one->IsTrue(); });
}

bool DecisionOr::Decide() {
  return std::ranges::any_of(decisions, [](const auto& one) { return one->IsTrue(); });
}

void AlpsFrozenGuestsCountDecision::Describe(engine::Type<AlpsFrozenGuestsCountDecision>& type) {
  type.Base<DecisionComponent>()
      .Field("op", &AlpsFrozenGuestsCountDecision::op)
      .Field("count", &AlpsFrozenGuestsCountDecision::count);
}

bool AlpsFrozenGuestsCountDecision::Decide() {
  return OperatorComparer::Compare(AlpsGuest::EnabledFrozenCount(), count, op);
}

void DecisionFireplaceEnabled::Describe(engine::Type<DecisionFireplaceEnabled>& type) {
  type.Base<DecisionComponent>().Field("fireplaceWayPointTag", &DecisionFireplaceEnabled::fireplaceWayPointTag);
}

bool DecisionFireplaceEnabled::Decide() {
  if (!target) {
    const engine::SceneObject* place = Waypoint::TryGetEnabledFast(fireplaceWayPointTag);
    if (!place) engine::Log::Warning("Target fireplace doesn't found! Tag: {}", fireplaceWayPointTag);
    target = place ? place->Get<Fireplace>() : nullptr;
  }
  return target && target->Burns();
}

void DecisionInteractableCanStart::Describe(engine::Type<DecisionInteractableCanStart>& type) {
  type.Base<DecisionComponent>().Field("interactableWaypoint", &DecisionInteractableCanStart::interactableWaypoint);
}

bool DecisionInteractableCanStart::Decide() {
  auto* interactable = FindAt<Interactable>(interactableWaypoint);
  Servant* servant = interactable ? Servant::GetServant(interactable->servantRole) : nullptr;
  return servant && interactable->CanStart(servant, nullptr).IsReadyToStart;
}

void DecisionLevelTimeLeft::Describe(engine::Type<DecisionLevelTimeLeft>& type) {
  type.Base<DecisionComponent>()
      .Field("op", &DecisionLevelTimeLeft::op)
      .Field("seconds", &DecisionLevelTimeLeft::seconds);
}

bool DecisionLevelTimeLeft::Decide() {
  const ITimeObjective& clock = *ObjectivesController::TimeObjective;
  return OperatorComparer::Compare(clock.MaxTime() - clock.Time(), seconds, op);
}

void DecisionServantHasEmptySlot::Describe(engine::Type<DecisionServantHasEmptySlot>& type) {
  type.Base<DecisionComponent>().Field("role", &DecisionServantHasEmptySlot::role);
}

bool DecisionServantHasEmptySlot::Decide() {
  const Servant* servant = Servant::GetServant(role);
  return servant && servant->HasFreeHands(1);
}

void DecisionServantIsBusy::Describe(engine::Type<DecisionServantIsBusy>& type) {
  type.Base<DecisionComponent>().Field("servantRole", &DecisionServantIsBusy::servantRole);
}

bool DecisionServantIsBusy::Decide() {
  if (const AutoBot* bot = AutoBot::Instance()) return bot->IsServantBusy(servantRole);
  const Servant* servant = Servant::GetServant(servantRole);
  return servant && servant->IsBusy();
}

void DecisionUpgradeTierMatches::Describe(engine::Type<DecisionUpgradeTierMatches>& type) {
  type.Base<DecisionComponent>()
      .Field("itemId", &DecisionUpgradeTierMatches::itemId)
      .Field("tier", &DecisionUpgradeTierMatches::tier)
      .Field("op", &DecisionUpgradeTierMatches::op);
}

bool DecisionUpgradeTierMatches::Decide() {
  ProgressController* progress = ProgressController::Instance();
  const auto upgrade = progress ? progress->Upgrades()->GetUpgradeData(itemId) : nullptr;
  return upgrade && OperatorComparer::Compare(upgrade->Tier(), tier, op);
}

void FuelCountDecision::Describe(engine::Type<FuelCountDecision>& type) {
  type.Base<DecisionComponent>()
      .Field("fuelTankObjWayPointTag", &FuelCountDecision::fuelTankObjWayPointTag)
      .Field("count", &FuelCountDecision::count)
      .Field("dependantWayPointTag", &FuelCountDecision::dependantWayPointTag)
      .Field("op", &FuelCountDecision::op);
}

bool FuelCountDecision::Decide() {
  const auto* tank = FindAt<FuelTank>(fuelTankObjWayPointTag);
  const auto* dependant = FindAt<TimedInteractable>(dependantWayPointTag);
  return tank && OperatorComparer::Compare(tank->Value(), dependant ? dependant->Fuel().amount : float(count), op);
}

void ItemHeapCountDecision::Describe(engine::Type<ItemHeapCountDecision>& type) {
  type.Base<DecisionComponent>()
      .Field("itemHeapObjWayPointTag", &ItemHeapCountDecision::itemHeapObjWayPointTag)
      .Field("count", &ItemHeapCountDecision::count)
      .Field("op", &ItemHeapCountDecision::op);
}

bool ItemHeapCountDecision::Decide() {
  const auto* heap = FindAt<ItemHeap>(itemHeapObjWayPointTag);
  return heap && OperatorComparer::Compare(heap->Count(), count, op);
}

void OrderCountDecision::Describe(engine::Type<OrderCountDecision>& type) {
  type.Base<DecisionComponent>()
      .Field("order", &OrderCountDecision::order)
      .Field("op", &OrderCountDecision::op)
      .Field("count", &OrderCountDecision::count);
}

bool OrderCountDecision::Decide() {
  const auto waiting = std::ranges::count_if(engine::AtWork<Guest>::All(), [this](const Guest* guest) {
    return guest->IsServable() && guest->order->asset == order;
  });
  return OperatorComparer::Compare(int(waiting), count, op);
}

void ServantHasItemDecision::Describe(engine::Type<ServantHasItemDecision>& type) {
  type.Base<DecisionComponent>()
      .Field("servantRole", &ServantHasItemDecision::servantRole)
      .Field("itemType", &ServantHasItemDecision::itemType);
}

bool ServantHasItemDecision::Decide() {
  const Servant* servant = Servant::GetServant(servantRole);
  return servant && servant->HasItem(itemType.key);
}

}  // namespace Corvane
