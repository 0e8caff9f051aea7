/*
 * Takes a servant through a level: what is carried, which task is current, and how booster and
 * animator follow. Things enter the hands through `PickUpItem` and leave through `Release`, and
 * both redraw the hands and keep the bellboy's display in step. `itemsCarried` is in the order of
 * picking up, so hand 0 holds the oldest thing. Last orders, the end of a level and a reset each
 * clear the task before they restart the logic tree. `OnCreate` has to come before them, as it
 * makes the post to which the servant returns.
 */
#include "level/staff/servant.h"

#include "boosters/boosters_controller.h"
#include "boosters/speed_booster.h"
#include "engine/animation/rig_player.h"
#include "engine/collections/object_pool.h"
#include "engine/tree/variable.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/guests/guest.h"
#include "level/guests/thought.h"
#include "level/hud/bonus.h"
#include "level/items/item.h"
#include "level/items/item_source.h"
#include "level/orders/item_order.h"
#include "level/staff/inventory_test.h"
#include "level/staff/task_queue.h"

namespace Corvane {

void Servant::Describe(engine::Type<Servant>& type) {
  type.Base<Character>()
      .Field("role", &Servant::role)
      .Field("itemSlots", &Servant::itemSlots)
      .Field("timer", &Servant::timer)
      .Field("superFx", &Servant::superFx)
      .Field("itemScale", &Servant::itemScale)
      .Call("HasFreeHands", &Servant::HasFreeHands)
      .Call("HasItem", &Servant::HasItem)
      .Call("IsBusy", &Servant::IsBusy);
  Hears(type, &Servant::OnLevelEnd, &Servant::OnLevelStarted, &Servant::OnLastOrders, &Servant::OnBoosterSpent);
}

Servant* Servant::GetServant(Role role) {
  // Servants are registered while active, so an inactive one is not found and the result is null.
  return engine::AtWork<Servant>::First([=](Servant& one) { return one.role == role; });
}

bool Servant::IsBusy() const {
  TaskQueue* queue = TaskQueue::GetInstance(role);
  // Between two tasks a servant is still busy if the queue has something that can be done.
  return CurrentTask || (queue && queue->CanGoOn());
}

engine::SceneObject& Servant::TimerPoint() const { return timer ? *timer : bubblePin ? *bubblePin : Object(); }

// Hands

bool Servant::HasFreeHands(int hands) const {
  // With two slots and one thing carried, one more hand is free (2 >= 1 + 1) but not two (2 < 2 +
  // 1).
  return InventoryTest::EnableJugglerTest || int(itemSlots.size()) >= hands + ItemsCarriedCount();
}

Item* Servant::FirstOf(const std::string& key) const {
  for (const auto& item : itemsCarried)
    if (item && item->type.key == key) return item.Get();
  return nullptr;
}

bool Servant::HasItem(const std::string& key) const { return FirstOf(key) != nullptr; }

std::vector<ItemType> Servant::ItemsCarried() const {
  std::vector<ItemType> types;
  for (const auto& item : itemsCarried)
    if (item) types.push_back(item->type);
  return types;
}

/// A hidden thing of a pool is free to be taken again, unless somebody holds it.
static void SetHeld(engine::SceneObject& object, bool value) {
  if (auto* pooled = object.Get<engine::ObjectPool::PooledObject>()) pooled->held = value;
}

/// Only what the bellboy carries is shown there.
InventoryTest* Servant::HandsDisplay() const { return role == Role::Bellboy ? InventoryTest::Instance() : nullptr; }

/// Where such things can be put back, or null.
static IItemSource* ShelfOf(const ItemType& thing) {
  return dynamic_cast<IItemSource*>(Interactable::First<IItemSource>(
      [&](const IItemSource& one) { return one.SourceType() == thing && one.TakesBack(); }));
}

/// How many want such a thing, or soon will: some think of it or are still on the way to their seat.
static int CountTakers(const ItemType& thing) {
  const auto takes = [&](const Interactable* one) {
    const auto* taker = dynamic_cast<const IItemConsumer*>(one);
    return taker && taker->CanConsume(thing);
  };
  // Adds up thoughts, open orders, stations and bonuses. The sum is meant to be generous, since
  // too low a count would send back something that is still needed.
  int takers = 0;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    const auto* thought = dynamic_cast<const OrderItemAsset*>(Thought::NextWishOf(*guest));
    if (thought && thought->Thing() == thing) ++takers;
    const GuestOrderAsset* wish = guest->order && !guest->order->IsOver() ? guest->order->asset : nullptr;
    if (!wish) continue;
    // An order with `more` at 2 counts as three takers: this one and two that follow.
    if (takes(guest->order->Interactable())) takers += 1 + wish->more;
    // What follows may be anything, unless it is more of the same.
    if (wish->leadsOn && !wish->more) ++takers;
  }
  // Stations where guests wait were counted with their guests above, and would be counted twice
  // here.
  for (const Interactable* one : engine::AtWork<Interactable>::All())
    if (takes(one) && Guest::WaitingFor(*one).empty()) ++takers;
  const auto& bonuses = engine::AtWork<Bonus>::All();
  return takers + int(std::ranges::count_if(bonuses, [&](const Bonus* one) { return one->AsksFor(thing); }));
}

bool Servant::CarriesWanted() const {
  return std::ranges::any_of(ItemsCarried(), [](const ItemType& thing) { return Guest::CountWanted(thing) > 0; });
}

Item* Servant::ToPutBackFor(const ItemType& thing) const {
  const std::vector<ItemType> carried = ItemsCarried();
  const auto count = [&](const ItemType& type) { return int(std::ranges::count(carried, type)); };
  // A tap too many on a station costs nothing that was fetched.
  if (HasItem(thing.key) && count(thing) >= CountTakers(thing)) return nullptr;
  Item* unwanted = nullptr;
  // Picks the oldest thing of which there are more than takers: with two towels and one taker, 2 >
  // 1 gives up the first towel. What can't be destroyed or has no shelf to go to stays.
  for (const auto& item : itemsCarried) {
    const bool canGoBack = item && !item->indestructible && ShelfOf(item->type);
    if (!unwanted && canGoBack && count(item->type) > CountTakers(item->type)) unwanted = item.Get();
  }
  return unwanted;
}

bool Servant::MakeRoomFor(const ItemType& thing) {
  if (itemsCarried.size() < itemSlots.size()) return true;
  const Item* unwanted = ToPutBackFor(thing);
  if (!unwanted) return false;
  // Copied before the item is consumed, as the type is needed afterwards to find the shelf.
  // `ToPutBackFor` has already made sure that there is one.
  const ItemType type = unwanted->type;
  UseItem(type.key, false);
  ShelfOf(type)->TakeBack();
  return true;
}

bool Servant::PickUpItem(engine::SceneObject& object) {
  Item* item = object.Get<Item>();
  if (!item) return engine::Log::Error("{} is no item that can be carried", object.Path()), false;
  // Room is made before the object is touched, so a refusal leaves it where it was.
  if (!MakeRoomFor(item->type)) {
    if (!InventoryTest::EnableJugglerTest)
      return engine::Log::Info("Can';t puickup no free hands {}", object.Name()), false;
    // Drops the oldest thing. With `false` even an indestructible one leaves the hand, and is put
    // down instead of consumed.
    DropItem(0, false);
  }
  // Has to come before the object is hidden, or its pool could hand it out again while it is
  // carried.
  SetHeld(object, true);
  object.SetParent(&Object(), engine::Keep::Local);
  object.SetLocalPosition({});
  object.SetActive(false);
  itemsCarried.emplace_back(*item);
  item->isQueued = true;
  ArrangeItems();
  if (InventoryTest* display = HandsDisplay()) display->AddItem(item->type.key);
  return true;
}

void Servant::Release(Item& item) {
  std::erase(itemsCarried, engine::Ref<Item>(item));
  item.isQueued = false;
  item.Object().SetParent(Object().Parent());
  // Shown before it is no longer held, for the same reason that `PickUpItem` marks it before
  // hiding it.
  item.Object().SetActive(true);
  SetHeld(item.Object(), false);
  ArrangeItems();
  if (InventoryTest* display = HandsDisplay()) display->RemoveItem(item.type.key);
}

Item* Servant::UseItem(const std::string& key, bool dontDestroy) {
  Item* item = FirstOf(key);
  if (!item) return nullptr;
  Release(*item);
  // With `dontDestroy` the item is back in the room, visible, and the caller has to see to it.
  if (!dontDestroy) item->Consume();
  return item;
}

void Servant::DropItem(int hand, bool ignoreIndestructible) {
  if (hand < 0 || hand >= ItemsCarriedCount()) return;
  Item* item = itemsCarried[size_t(hand)].Get();
  // The item is gone already, so there is nothing to release and just its entry is removed.
  if (!item) return void(itemsCarried.erase(itemsCarried.begin() + hand));
  // When `ignoreIndestructible` is true such a thing stays in the hand, otherwise it is released
  // below and not consumed.
  if (item->indestructible && ignoreIndestructible) return;
  Release(*item);
  if (!item->indestructible) item->Consume();
}

void Servant::DropItem(const std::string& key, bool ignoreIndestructible) {
  // Drops the oldest match and stops, so a second thing of the same kind is kept.
  for (int hand = 0; hand < ItemsCarriedCount(); ++hand)
    if (const auto& item = itemsCarried[size_t(hand)]; item && item->type.key == key)
      return DropItem(hand, ignoreIndestructible);
}

void Servant::DestroyItems() {
  if (Servant* bellboy = GetServant(Role::Bellboy)) bellboy->DropAll();
}

void Servant::DropAll() {
  // Goes backwards because each drop shortens the list. Forwards, the second of two things would
  // move to hand 0 and be passed over.
  for (int hand = ItemsCarriedCount() - 1; hand >= 0; --hand) DropItem(hand, true);
}

static engine::Joint Scaled(engine::Vec2 scale) {
  engine::Joint joint;
  joint.scale = scale;
  return joint;
}

// Someone who is drawn mirrored holds the same thing on the same side of the screen, and nothing is seen mirrored.
void Servant::ArrangeItems() {
  // Entries whose item is gone are removed first, since the animator's count and the indexes below
  // rely on a list without gaps.
  std::erase_if(itemsCarried, [](const auto& item) { return !item; });
  if (animator) animator->SetInt("Items", int(itemsCarried.size()));
  auto* rig = InChildren<engine::RigPlayer>(engine::Inactive::Include);
  if (!rig) return;
  for (size_t hand = 0; hand < itemSlots.size(); ++hand) {
    // Mirrored, with two slots and one thing, hand 0 looks at index 1 and stays empty, while hand
    // 1 gets index 0. The negative width further down turns the picture the right way round again.
    const size_t i = lastInverseScale ? itemSlots.size() - 1 - hand : hand;
    const bool holds = i < itemsCarried.size();
    const float scale = holds ? itemScale * itemsCarried[i]->scale : 1;
    // Slots without a thing are set to null, which clears what they showed before.
    rig->SetSlotSprite(rig->FindSlot(itemSlots[hand]), holds ? itemsCarried[i]->type.Icon() : nullptr,
                       Scaled({lastInverseScale ? -scale : scale, scale}));
  }
}

void Servant::OnFacingChange(CharacterFacing, bool mirrored) {
  if (mirrored == lastInverseScale) return;
  lastInverseScale = mirrored;
  ArrangeItems();
  if (animator) animator->SetBool("SwitchHands", mirrored);
}

// Work

void Servant::SetRoutineBehavior(engine::TreeAsset* tree) {
  engine::BehaviorTree* routine = RoutineBehavior();
  if (!routine || !LogicBehavior()) return;
  routine->SetTree(tree);
  // Shared before the tree runs, so that its first step already works with the variables of the
  // logic tree.
  routine->Variables().ShareAllOf(LogicBehavior()->Variables());
  routine->Run();
}

SpeedBooster* Servant::Booster() const {
  return role != Role::Chef && superFx ? superFx->Get<SpeedBooster>() : nullptr;
}

void Servant::EnableSpeedBooster() {
  SpeedBooster* booster = Booster();
  if (!booster) return;
  booster->SetEnabled(true);
  superFx->SetActive(true);
}

void Servant::DisableSpeedBooster() {
  SpeedBooster* booster = Booster();
  if (!booster) return;
  booster->SetEnabled(false);
  // The effect may sit on the servant's own object, and hiding that would take the servant away as
  // well.
  if (superFx != &Object()) superFx->SetActive(false);
}

// The way of a level

void Servant::OnCreate() {
  Character::OnCreate();
  // A sibling and not a child, so that it stays at the starting place while the servant walks
  // about.
  post = engine::SceneObject::Make(Object().Name() + "Post", Object().Parent());
  post->SetPosition(Object().Position());
}

void Servant::OnActivate() {
  Character::OnActivate();
  engine::AtWork<Servant>::Add(*this);
}

void Servant::OnDeactivate() {
  Character::OnDeactivate();
  engine::AtWork<Servant>::Remove(*this);
}

void Servant::OnStart() {
  Character::OnStart();
  engine::GlobalVariables::Get().variables.Set(Name(), engine::Ref<engine::SceneObject>(Object()));
  if (personWalker) personWalker->OnFacingChange.Add(this, &Servant::OnFacingChange);
}

void Servant::OnLevelStarted(const Level_Started&) {
  // Without an endless booster the servant starts at normal speed, and `OnBoosterSpent` changes
  // that later.
  if (BoostersController::IsBoosterInfinitive(BoosterName::SuperStaff)) EnableSpeedBooster();
}

void Servant::OnBoosterSpent(const Booster_Spent& event) {
  if (event.BoosterName == BoosterName::SuperStaff) EnableSpeedBooster();
}

/// By now hardly anybody needs them, and where they were last they might hide a guest.
void Servant::OnLastOrders(const Level_LastOrders&) {
  EnableSpeedBooster();
  CurrentTask = nullptr;
  if (!LogicBehavior()) return;
  // Set before the restart, so that the tree finds the post as its idle place from the beginning.
  LogicBehavior()->Variables().Set("idlePosition", post);
  LogicBehavior()->Restart();
}

void Servant::Cheer() {
  // A servant who is walking doesn't cheer, as the animation would play on the move.
  if (!animator || (personWalker && personWalker->CurrentSpeed() > 0)) return;
  animator->SetBool("GameEnd", true);
  animator->SetTrigger("Win");
}

void Servant::OnLevelEnd(const Level_End& event) {
  CurrentTask = LastTask = nullptr;
  if (LogicBehavior()) LogicBehavior()->Restart();
  if (animator) {
    animator->SetBool("GameEnd", true);
    // A trigger left over from `Cheer` could otherwise still fire after a loss, so both are
    // cleared before the right one is set.
    animator->ResetTrigger("Win");
    animator->ResetTrigger("Lose");
    animator->SetTrigger(event.Win ? "Win" : "Lose");
  }
  // After a loss the booster stays on until `Reset` switches it off.
  if (event.Win) DisableSpeedBooster();
}

void Servant::Reset(const Level_Reset&) {
  CurrentTask = nullptr;
  if (LogicBehavior()) {
    // Takes back what `OnLastOrders` set, so that the next attempt doesn't idle at the post.
    LogicBehavior()->Variables().Set("idlePosition", engine::Ref<engine::SceneObject>());
    LogicBehavior()->Restart();
  }
  if (personWalker) personWalker->WarpTo(post->Position());
  FaceCamera();
  if (animator) animator->SetBool("GameEnd", false);
  // Indestructible things stay in the hands even now, because `DropAll` passes them over.
  DropAll();
  DisableSpeedBooster();
}

}  // namespace Corvane
