/*
 * Moves items between stations by way of the servant's hands. Producers and heaps fill them,
 * consumers and exchange stations need something in them, and SourceOf turns a missing item into a
 * handler for a station that gives it. Blocker repeats that step until something can be used. What
 * the servant carries is read afresh each time, so an item that comes or goes between calls
 * changes the answers.
 */
#include "bot/stations/station_handlers.h"

#include "bot/taps/click_helper.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/suite.h"
#include "level/staff/inventory_test.h"
#include "level/stations/fuel_tank.h"

namespace Corvane {

/// Whether somebody takes such a thing, or what is made of it. `madeInto` ends a circle of stations that feed each
/// other.
static bool IsWanted(const ItemType& type, std::vector<ItemType> madeInto = {}) {
  // The list is passed by value, so each branch keeps its own trail. If A is only made into B and
  // B only into A, the trail A, B meets A again and neither is wanted.
  if (std::ranges::count(madeInto, type)) return false;
  madeInto.push_back(type);
  return Interactable::First<IItemConsumer>([&](const IItemConsumer& one) {
    if (!one.CanConsume(type)) return false;
    if (const auto* exchange = dynamic_cast<const ExchangeStation*>(&one))
      return IsWanted(exchange->SourceType(), madeInto);
    const auto* variants = dynamic_cast<const VariantExchangeStation*>(&one);
    // A plain consumer is an end in itself; a station with variants counts only if the result of a
    // fitting recipe is wanted in turn.
    return !variants || std::ranges::any_of(variants->ExchangeVariants(), [&](const auto& recipe) {
      return recipe.Source == type && IsWanted(recipe.Result, madeInto);
    });
  });
}

/// Whether it is held twice, and waits for another ingredient that no hand is left for.
static bool IsInTheWay(const ItemType& type, const Servant& servant) {
  if (std::ranges::count(servant.ItemsCarried(), type) < 2) return false;
  // If a station needs A and B and the servant holds A twice but no B, one A is in the way. A
  // single A never is.
  return Interactable::First<ExchangeStation>([&](const ExchangeStation& one) {
    const std::vector<ItemType>& needed = one.Ingredients();
    return std::ranges::count(needed, type) &&
           !std::ranges::all_of(needed, [&](const ItemType& each) { return servant.HasItem(each.key); });
  });
}

/// Something in the hands that is of no use there; none when all is.
static ItemType Useless(const Servant& servant) {
  for (const ItemType& carried : servant.ItemsCarried())
    if (!IsWanted(carried) || IsInTheWay(carried, servant)) return carried;
  // Callers test this as a condition, so the empty type has to stay false.
  return {};
}

static bool NothingMayBeDropped() { return ObjectivesController::NoTrash && ObjectivesController::NoTrash->IsActive(); }

template <class T>
bool CommonProducerHandler<T>::GetCanStart() {
  const Servant* servant = this->Servant();
  if (!this->interactable || !servant || servant->IsBusy()) return false;
  const ItemType made = this->interactable->SourceType();
  if (servant->HasItem(made.key)) return false;
  // With a free hand anything may be fetched, unless dropping is forbidden: then an unwanted item
  // would block the hand.
  if (servant->HasFreeHands(1)) return !NothingMayBeDropped() || IsWanted(made);
  // Only the bellboy has buttons to let things go with.
  return servant->GetRole() == ServantRole::Bellboy && !NothingMayBeDropped() && Useless(*servant);
}

template <class T>
bool CommonProducerHandler<T>::IsMoreWanted() const {
  const ItemType made = this->interactable->SourceType();
  // Ask only with a servant at hand, as GetIsDone does, because a station for Nobody can start
  // without one. With one carried and two guests waiting, 1 < 2 asks for another.
  return this->StationCanStart() &&
         std::ranges::count(this->Servant()->ItemsCarried(), made) < Guest::CountWanted(made);
}

template <class T>
bool CommonProducerHandler<T>::GetIsDone() {
  const Servant* servant = this->Servant();
  if (!this->interactable || !servant) return true;
  // Holding the item is the normal end; after ThinkAhead it goes on until enough are carried or
  // the station cannot start.
  if (servant->HasItem(this->interactable->SourceType().key)) return !thinksAhead || !IsMoreWanted();
  // What came into the hands on the way has to be brought first.
  if (!servant->IsBusy() && !servant->HasFreeHands(1) && !Useless(*servant)) return true;
  // More taps there would only keep the bot from fetching fuel.
  if constexpr (std::is_base_of_v<TimedInteractable, T>) {
    const FuelTank* tank = this->interactable->Tank();
    // An empty tank ends it without the item, but not while the servant is still at work.
    return tank && tank->Value() <= 0 && !servant->IsBusy();
  }
  return false;
}

template <class T>
void CommonProducerHandler<T>::HandleUpdate() {
  const Servant* servant = this->Servant();
  if (!servant || servant->IsBusy()) return;
  // With full hands this call only drops something; the fetching tap follows in a later call, once
  // a hand is free.
  if (servant->HasFreeHands(1)) return this->Tap();
  if (const InventoryTest* hands = InventoryTest::Instance())
    ClickHelper::ClickRectTransform(hands->DropButton(Useless(*servant)));
}

template <class T>
float CommonProducerHandler<T>::GetTimeCost() {
  if constexpr (std::is_base_of_v<TimedInteractable, T>) return this->interactable->OperationTime();
  return 0;
}

// The members are defined in this source file, so a further producer type used elsewhere needs its
// own line here.
template class CommonProducerHandler<ManualProducer>;

bool ItemHeapHandler::GetCanStart() {
  return interactable && interactable->Count() > 0 && CommonProducerHandler::GetCanStart();
}

/// Nobody takes a dirty room for a wish.
static bool IsLinen(const ItemHeap& heap) {
  return engine::AtWork<Suite>::First([&](const Suite& suite) {
    const ItemConsumer* cleaning = suite.CleanStation();
    return cleaning && cleaning->CanConsume(heap.SourceType());
  });
}

void ItemHeapHandler::Misread() {
  ItemHeap* const wanted = interactable.Get();
  Interactable* other =
      Interactable::First<ItemHeap>([=](const ItemHeap& one) { return &one != wanted && !IsLinen(one); });
  if (!other || !Customer()) return;
  // This also resets thinksAhead, so ThinkAhead has to be called after Misread to have an effect.
  SetInteractable(*other);
  // The wrong heap is kept only if it can be used now; otherwise the bot would be stuck with its
  // own mistake.
  if (!GetCanStart()) SetInteractable(*wanted);
}

void ItemHeapHandler::HandleUpdate() {
  if (interactable && interactable->Count() > 0) CommonProducerHandler::HandleUpdate();
}

template <class T>
void SingleTapHandler<T>::HandleUpdate() {
  // The flag holds until another station is set, so a tap without effect is not repeated.
  // GetIsDone then reports the end as soon as the servant is idle.
  if (clicked || this->ServantIsBusy()) return;
  clicked = true;
  this->Tap();
}

template class SingleTapHandler<ScratchStation>;
template class SingleTapHandler<RoutineStation>;
template class SingleTapHandler<CustomInteractable>;

template <class T>
HandlerPtr SuppliedHandler<T>::SourceOf(const ItemType& type) {
  // The station itself is left out, or it could be named as its own supplier. Only the first match
  // is tried: if Create does not know its class, the result is null.
  Interactable* source = Interactable::First<IItemSource>([&](const IItemSource& one) {
    return dynamic_cast<const Interactable*>(&one) != this->GetInteractable() && one.CanProduce(type);
  });
  return source ? handlerCreator.Create(*source) : HandlerPtr();
}

HandlerPtr ItemConsumerHandler::GetBlocker() {
  return StationCanStart() ? HandlerPtr() : SourceOf(interactable->itemType);
}

HandlerPtr ItemConsumerVariantHandler::GetBlocker() {
  const Corvane::Servant* servant = Servant();
  if (!servant) return {};
  const std::vector<ItemType> accepted = interactable->Accepted();
  // One accepted item is enough; otherwise the first one that has a source is fetched.
  if (std::ranges::any_of(accepted, [&](const ItemType& one) { return servant->HasItem(one.key); })) return {};
  for (const ItemType& one : accepted)
    if (HandlerPtr source = SourceOf(one)) return source;
  return {};
}

void ItemConsumerVariantHandler::Tap() const {
  const auto* suite = interactable->InParents<Suite>();
  const engine::SceneObject* head = suite && suite->Owner() ? suite->Owner()->bubblePin.Get() : nullptr;
  head ? ClickHelper::ClickSceneObject(*head) : SuppliedHandler::Tap();
}

bool ExchangeStationHandler::GetCanStart() {
  const Corvane::Servant* servant = Servant();
  // While the product is still in hand, another is not started.
  return servant && !servant->HasItem(interactable->SourceType().key) && SuppliedHandler::GetCanStart();
}

HandlerPtr ExchangeStationHandler::GetBlocker() {
  const Corvane::Servant* servant = Servant();
  if (!servant) return {};
  // One ingredient at a time: with A in hand and B missing, this leads to B, and the next call
  // looks again.
  for (const ItemType& one : interactable->Ingredients())
    if (!servant->HasItem(one.key)) return SourceOf(one);
  return {};
}

bool VariantExchangeStationHandler::GetCanStart() {
  const Corvane::Servant* servant = Servant();
  // With recipes A to B and C to D, holding A and B is not enough, but A, B and C is, since D is
  // still missing.
  const bool useful = servant && std::ranges::any_of(interactable->ExchangeVariants(), [&](const auto& recipe) {
                        return servant->HasItem(recipe.Source.key) && !servant->HasItem(recipe.Result.key);
                      });
  return useful && SuppliedHandler::GetCanStart();
}

HandlerPtr VariantExchangeStationHandler::GetBlocker() {
  const Corvane::Servant* servant = Servant();
  if (!servant) return {};
  for (const auto& recipe : interactable->ExchangeVariants()) {
    // Recipes are tried in their own order, so an earlier one whose source can be fetched goes
    // before a later one whose source is already held.
    if (!IsWanted(recipe.Result)) continue;
    if (servant->HasItem(recipe.Source.key)) return {};
    if (HandlerPtr source = SourceOf(recipe.Source)) return source;
  }
  return {};
}

}  // namespace Corvane
