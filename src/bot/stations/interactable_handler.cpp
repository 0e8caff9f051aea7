/*
 * Lends out handlers and finds what has to be used before a station. Create looks up a pool by the
 * station's exact class and hands over a handler that returns there when its HandlerPtr goes, so
 * the creator must outlive what it has lent. Blocker then follows GetBlocker from station to
 * station, passing the guest along.
 */
#include "bot/stations/interactable_handler.h"

#include "bot/stations/reception_desk_handler.h"
#include "bot/stations/station_handlers.h"
#include "bot/taps/click_helper.h"

namespace Corvane {

// The handler keeps its old station and guest while idle; Create overwrites both before it is used
// again.
void BackToPool::operator()(InteractableHandler* handler) const { handler->home->emplace_back(handler); }

HandlerPtr InteractableHandler::Blocker() {
  std::vector<const Interactable*> way{GetInteractable()};
  HandlerPtr first, next = GetBlocker();
  while (next) {
    // Stations are compared, not handlers, since Create may lend a second handler for the same
    // station. With A waiting for B and B for A, the way is A, B, then A again, and the result is
    // null.
    if (std::ranges::count(way, next->GetInteractable())) return {};
    way.push_back(next->GetInteractable());
    // Copied field by field, because SetCustomer with a guest that is gone would clear
    // hasCustomer, and IsPointless could no longer tell.
    next->customer = customer;
    next->hasCustomer = hasCustomer;
    next->HandleCustomerUpdated();
    first = std::move(next);
    next = first->GetBlocker();
  }
  return first;
}

HandlerPtr InteractableHandler::FirstStep(HandlerPtr handler) {
  HandlerPtr blocker = handler->Blocker();
  return blocker ? std::move(blocker) : std::move(handler);
}

Servant* InteractableHandler::Servant() const {
  const Interactable* station = GetInteractable();
  return station ? Corvane::Servant::GetServant(station->servantRole) : nullptr;
}

void InteractableHandler::SetCustomer(Guest* guest) {
  customer = guest;
  hasCustomer = guest != nullptr;
  HandleCustomerUpdated();
}

bool InteractableHandler::IsPointless() const {
  const Interactable* station = GetInteractable();
  if (!station || !station->ActiveAndEnabled()) return true;
  return hasCustomer && !(customer && customer->IsServable());
}

bool InteractableHandler::ServantIsBusy() const {
  const Corvane::Servant* servant = Servant();
  return servant && servant->IsBusy();
}

bool InteractableHandler::StationCanStart() const {
  Interactable* station = GetInteractable();
  Corvane::Servant* servant = Servant();
  // A null servant is fine only where the role is Nobody.
  const bool isStaffed = station && (servant || station->servantRole == ServantRole::Nobody);
  return isStaffed && station->CanStart(servant, nullptr).IsReadyToStart;
}

engine::SceneObject* InteractableHandler::NextTap() const {
  const Interactable* station = GetInteractable();
  return station ? &station->Object() : nullptr;
}

void InteractableHandler::Tap() const {
  if (const engine::SceneObject* place = NextTap()) ClickHelper::ClickSceneObject(*place);
}

template <class Station, class Handler>
void HandlerCreator::Register() {
  kinds[typeid(Station)].make = [](HandlerCreator& creator) -> std::unique_ptr<InteractableHandler> {
    if constexpr (std::is_constructible_v<Handler, HandlerCreator&>)
      return std::make_unique<Handler>(creator);
    else
      return std::make_unique<Handler>();
  };
}

HandlerCreator::HandlerCreator() {
  Register<ReceptionDesk, ReceptionDeskHandler>();
  Register<ItemConsumer, ItemConsumerHandler>();
  // The lookup knows no base classes, so Firewood needs its own entry although it shares a
  // handler.
  Register<Firewood, ItemConsumerHandler>();
  Register<ItemConsumerVariant, ItemConsumerVariantHandler>();
  Register<ManualProducer, CommonProducerHandler<ManualProducer>>();
  Register<ItemHeap, ItemHeapHandler>();
  Register<ExchangeStation, ExchangeStationHandler>();
  Register<ScratchStation, ScratchStationHandler>();
  Register<CustomInteractable, CustomInteractableHandler>();
  Register<VariantExchangeStation, VariantExchangeStationHandler>();
  Register<RoutineStation, RoutineStationHandler>();
}

HandlerPtr HandlerCreator::Create(Interactable& interactable) {
  auto found = kinds.find(typeid(interactable));
  if (found == kinds.end()) return {};
  Kind& kind = found->second;
  // A new one is made only when all are lent, so a pool grows to the largest number in use at
  // once.
  if (kind.pool.empty()) kind.pool.push_back(kind.make(*this));
  HandlerPtr handler(kind.pool.back().release());
  kind.pool.pop_back();
  // This pointer stays valid because an unordered_map does not move its elements when it grows.
  handler->home = &kind.pool;
  handler->SetInteractable(interactable);
  handler->SetCustomer(nullptr);
  return handler;
}

}  // namespace Corvane
