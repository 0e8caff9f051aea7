/*
 * Lets servants bring items to a place that uses them up. CanStart asks for a fitting item,
 * TimedInteractable runs the work, and OnEnd calls Take after a success, which uses the item and
 * sends the signals. ItemConsumerNotifier also puts up a bubble once its item can be had.
 * ItemConsumerVariant accepts one of several types, remembers the chosen one in consumed from
 * OnStart to OnEnd, and can skip the work through TakeAlong.
 */
#include "level/stations/item_consumer.h"

#include "level/guests/thought.h"
#include "level/hud/guest_bubble.h"
#include "level/items/item.h"
#include "level/rooms/suite.h"
#include "level/staff/hint.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::TaskStatus;

void ItemConsumer::Describe(engine::Type<ItemConsumer>& type) {
  type.Base<TimedInteractable>()
      .Field("itemType", &ItemConsumer::itemType)
      .Field("onDone", &ItemConsumer::onDone)
      .Field("onTappedMeanwhile", &ItemConsumer::onTappedMeanwhile);
}

Interactable::CanStartResult ItemConsumer::CanStart(Servant* servant, HintList* hints) {
  const bool brings = servant && servant->HasItem(itemType.key);
  return brings ? TimedInteractable::CanStart(servant, hints) : Lacking({itemType}, servant, hints);
}

void ItemConsumer::OnStart(Servant& servant) {
  TimedInteractable::OnStart(servant);
  isAtWork = true;
}

void ItemConsumer::OnPointerDown(engine::PointerEvent& event) {
  // While it is at work, or queued with somebody picked in a suite, a tap is passed to
  // onTappedMeanwhile. If nothing listens there, it is an ordinary tap.
  const bool isForOthers = isAtWork || (isQueued && Suite::IsAnybodyPicked());
  if (isForOthers && !onTappedMeanwhile.Empty()) return onTappedMeanwhile.Invoke(Object());
  TimedInteractable::OnPointerDown(event);
}

void ItemConsumer::OnEnd(Servant* servant, TaskStatus status) {
  // Cleared for every outcome, or a failed task would leave later taps going to onTappedMeanwhile.
  isAtWork = false;
  TimedInteractable::OnEnd(servant, status);
  if (status == TaskStatus::Success && servant) Take(*servant);
}

// Subclasses replace this step to decide what a success does; Firewood may keep its log here.
void ItemConsumer::Take(Servant& servant) {
  servant.UseItem(itemType.key, false);
  onDone.Invoke(Object());
}

void ItemConsumerNotifier::Describe(engine::Type<ItemConsumerNotifier>& type) {
  type.Base<ItemConsumer>()
      .Field("OnAvailable", &ItemConsumerNotifier::OnAvailable)
      .Field("OnUnavailable", &ItemConsumerNotifier::OnUnavailable);
}

void ItemConsumerNotifier::OnActivate() {
  ItemConsumer::OnActivate();
  bubble = nullptr;
  // Hints that are already there are looked for first, since OnHintAdded tells only of new ones.
  // If one is found, nothing is subscribed.
  if (engine::AtWork<Hint>::First([this](Hint& one) { return one.Key() == itemType.key; })) return Available();
  if (HintController* hints = HintController::Instance())
    hints->OnHintAdded.Add(this, &ItemConsumerNotifier::OnItemAppeared);
  OnUnavailable.Invoke(Object());
}

void ItemConsumerNotifier::OnItemAppeared(const std::string& key) {
  if (key == itemType.key) Available();
}

// May run again for each further hint with this key, so a bubble that was already taken is used
// again. OnAvailable is invoked each time.
void ItemConsumerNotifier::Available() {
  if (!bubble) bubble = GuestBubble::Take(ServantRole::Bellboy);
  if (bubble) bubble->ShowHint(*this, itemType.Icon());
  OnAvailable.Invoke(Object());
}

void ItemConsumerNotifier::OnDeactivate() {
  ItemConsumer::OnDeactivate();
  // Done even if OnActivate found a hint at once and never subscribed.
  if (HintController* hints = HintController::Instance())
    hints->OnHintAdded.Remove(this, &ItemConsumerNotifier::OnItemAppeared);
  if (bubble) bubble->Hide();
}

void ItemConsumerVariant::Describe(engine::Type<ItemConsumerVariant>& type) {
  type.Base<TimedInteractable>()
      .Field("variants", &ItemConsumerVariant::variants)
      .Field("becomes", &ItemConsumerVariant::becomes)
      .Field("onDone", &ItemConsumerVariant::onDone)
      .Field("dontConsume", &ItemConsumerVariant::dontConsume)
      .Call("TakeAlong", &ItemConsumerVariant::TakeAlong);
}

void ItemConsumerVariant::Accept(const std::vector<ItemType>& types) {
  // Drops the signals of the former variants as well; the new types start with empty ones.
  variants.Clear();
  for (const ItemType& type : types) variants[type];
}

std::vector<ItemType> ItemConsumerVariant::Accepted() const {
  std::vector<ItemType> types;
  for (const auto& [type, taken] : variants) types.push_back(type);
  return types;
}

// Searches becomes backwards, from the meal to what it is made of. An unknown meal gives an empty
// type.
ItemType ItemConsumerVariant::IngredientOf(const std::string& meal) const {
  const auto made = std::ranges::find_if(becomes, [&](const auto& one) { return one.second.key == meal; });
  return made == becomes.end() ? ItemType() : made->first;
}

// The first match in the order of variants counts. The pointer leads into that collection, so it
// must not be kept beyond a change such as Accept.
const std::pair<ItemType, engine::Signal<>>* ItemConsumerVariant::Carried(const Servant* servant) const {
  for (const auto& variant : variants)
    if (servant && servant->HasItem(variant.first.key)) return &variant;
  return nullptr;
}

// If dough becomes bread and egg becomes omelette, and only omelette is wanted, this gives just
// egg. When no meal is wanted, the first ingredient stands in, so that Lacking has something to
// name.
std::vector<ItemType> ItemConsumerVariant::Useful() const {
  if (becomes.Empty()) return Accepted();
  std::vector<ItemType> useful;
  for (const auto& [type, meal] : becomes)
    if (Guest::CountWanted(meal) > 0) useful.push_back(type);
  if (useful.empty()) useful.push_back(becomes.begin()->first);
  return useful;
}

Interactable::CanStartResult ItemConsumerVariant::CanStart(Servant* servant, HintList* hints) {
  return Carried(servant) ? TimedInteractable::CanStart(servant, hints) : Lacking(Useful(), servant, hints);
}

bool ItemConsumerVariant::IsDoneOnce() const { return Guest::WaitingFor(*this).size() <= 1; }

bool ItemConsumerVariant::HasWish() const {
  // A guest assigned to this receiver counts even before it can be served, if Thought finds a next
  // wish for it.
  return engine::AtWork<Guest>::First([this](const Guest& one) {
    return one.itemReceiver.Get() == this && (one.IsServable() || Thought::NextWishOf(one));
  });
}

void ItemConsumerVariant::OnStart(Servant& servant) {
  const auto* variant = Carried(&servant);
  if (!variant) return;
  // Settled at the start, so OnEnd takes this type even if the servant carries other accepted ones
  // by then.
  consumed = variant->first;
  TimedInteractable::OnStart(servant);
  const std::vector<Guest*> waiting = Guest::WaitingFor(*this);
  // Begins with the first of those who wait, or with null if nobody does; OnEnd closes it with the
  // status of the task.
  service.Begin(waiting.empty() ? nullptr : waiting.front());
  if (!waiting.empty() && servant.personWalker) servant.personWalker->Face(waiting.front()->Object());
  for (Guest* guest : waiting)
    if (guest->personWalker) guest->personWalker->Face(servant.Object());
}

void ItemConsumerVariant::OnEnd(Servant* servant, TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  service.End(status);
  // Whoever waited for it may have gone meanwhile.
  if (status != TaskStatus::Success || !servant || !CanConsume(consumed)) return;
  // Take gets a copy of its own, so a listener that leads to a change of consumed cannot alter the
  // type halfway.
  Take(*servant, ItemType(consumed));
}

void ItemConsumerVariant::Take(Servant& servant, const ItemType& type) {
  // The item is used before onDone is invoked, which gets the outcome. The variant's own signal is
  // looked up only afterwards, so it is skipped if a listener has removed that type.
  onDone.Invoke(Object(), type, servant.UseItem(type.key, dontConsume));
  if (const engine::Signal<>* taken = variants.Find(type)) taken->Invoke(Object());
}

void ItemConsumerVariant::TakeAlong() {
  Servant* servant = Servant::GetServant(servantRole);
  const Interactable* last = servant ? servant->LastTask.Get() : nullptr;
  // The servant is there if its last task was this one or shares its stand point. Two missing
  // stand points would be equal too, hence the check for null.
  const bool isThere = last && (last == this || (StandPoint() && last->StandPoint() == StandPoint()));
  // Whoever is still on the way to a seat takes nothing yet.
  const auto* variant = isThere && Object().ActiveSelf() ? Carried(servant) : nullptr;
  if (!variant) return;
  // Or a tap for just this would ask for another one.
  if (TaskQueue* queue = TaskQueue::GetInstance(servantRole)) queue->Cancel(*this, true);
  // Copied because variant points into variants, which a listener of onDone may replace through
  // Accept.
  Take(*servant, ItemType(variant->first));
}

// The guest is told at once; neither a servant nor an item is needed, and the answer is true for
// every guest.
bool ItemConsumerVariant::ServeAtOnce(Guest& guest) {
  guest.TellServed("item-received");
  return true;
}

}  // namespace Corvane
