/*
 * Lets servants put things down in a fixed set of slots and take them up again, first in, first
 * out. OnCreate puts the slots on the empty list; from then on Store and Take move them between
 * that list and the filled one, and whether it is full or empty is read from these lists alone.
 * CanStart judges whether a servant may begin, and OnEnd decides anew whether the servant takes or
 * gives.
 */
#include "level/items/item_keeper.h"

#include <ranges>

#include "engine/collision/collider.h"
#include "engine/scene/template.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"

namespace Corvane {

void ItemKeeper::Describe(engine::Type<ItemKeeper>& type) {
  type.Base<Interactable>()
      .Field("itemSlots", &ItemKeeper::itemSlots)
      .Field("filter", &ItemKeeper::filter)
      .Field("onCountIncreased", &ItemKeeper::onCountIncreased)
      .Field("onCountDecreased", &ItemKeeper::onCountDecreased)
      .Field("onEmptied", &ItemKeeper::onEmptied)
      .Field("onFilled", &ItemKeeper::onFilled)
      .Call("Store", &ItemKeeper::StoreNew);
}

void ItemKeeper::OnCreate() {
  Interactable::OnCreate();
  // Reversed because Store takes from the back: slots A, B, C are kept as C, B, A, so A is filled
  // first. A slot that Take frees goes to the back and is filled next.
  emptySlots.assign(itemSlots.rbegin(), itemSlots.rend());
  Object().GetOrAdd<Hint>();
}

void ItemKeeper::SetAtLarge(engine::SceneObject& object, bool value) {
  if (auto* item = object.Get<Item>()) item->SetEnabled(value);
  if (auto* collider = object.Get<engine::Collider>()) collider->SetEnabled(value);
  if (auto* hint = object.Get<Hint>()) hint->SetEnabled(value);
}

void ItemKeeper::Store(engine::SceneObject& object) {
  if (IsFull()) return;
  const engine::Ref<engine::SceneObject> slot = emptySlots.back();
  emptySlots.pop_back();
  filledSlots.push_back(slot);
  object.SetParent(slot.Get(), engine::Keep::Local);
  object.SetLocalPosition({0, 0, 0.01f});
  object.SetLocalRotation(0);
  object.SetLocalScale(1);
  object.SetActive(true);
  const Item* item = object.Get<Item>();
  SetAtLarge(object, false);
  if (Hint* hint = Get<Hint>()) {
    hint->SetEnabled(true);
    hint->SetKey(item ? item->type.key : "");
  }
  // The lists and the thing are already changed here, so listeners find the new state.
  onCountIncreased.Invoke(Object());
  if (IsFull()) onFilled.Invoke(Object());
}

void ItemKeeper::StoreNew(const ItemType& type) {
  // Asked before the copy is made, since Store would turn it away and leave it without a slot.
  engine::SceneObject* made = IsFull() ? nullptr : type.Instantiate();
  if (made) Store(*made);
}

engine::SceneObject* ItemKeeper::Take() {
  if (IsEmpty()) return nullptr;
  // A copy, since pop_front destroys the entry in the list.
  const engine::Ref<engine::SceneObject> slot = filledSlots.front();
  filledSlots.pop_front();
  emptySlots.push_back(slot);
  Item* item = slot ? slot->InChildren<Item>(engine::Inactive::Include) : nullptr;
  if (item) SetAtLarge(item->Object(), true);
  if (Hint* hint = Get<Hint>()) hint->SetEnabled(false);
  onCountDecreased.Invoke(Object());
  if (IsEmpty()) onEmptied.Invoke(Object());
  // The thing is still a child of its slot; the caller has to move it.
  return item ? &item->Object() : nullptr;
}

ItemType ItemKeeper::Acceptable(const Servant& servant) const {
  // The order of the filter decides: with tea before coffee, a servant who carries both gives the
  // tea.
  auto found = std::ranges::find_if(filter, [&](const ItemType& one) { return servant.HasItem(one.key); });
  return found == filter.end() ? ItemType() : *found;
}

Interactable::CanStartResult ItemKeeper::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult allowed = Interactable::CanStart(servant, hints);
  if (!allowed.IsReadyToStart) return allowed;
  if (IsEmpty()) return Acceptable(*servant) ? Ready() : Refused();
  return WithFreeHand({}, servant, hints);
}

void ItemKeeper::OnEnd(Servant* servant, engine::TaskStatus status) {
  Interactable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  // Taking comes first: a servant with a free hand gets the oldest thing even while carrying
  // something that could be stored.
  if (!IsEmpty() && servant->HasFreeHands(1)) {
    if (engine::SceneObject* taken = Take()) servant->PickUpItem(*taken);
  } else if (const ItemType type = Acceptable(*servant); type && !IsFull()) {
    Store(servant->UseItem(type.key, true)->Object());
  }
}

}  // namespace Corvane
