/*
 * Keeps a guest's dealings with its order, its suite, its luggage and the goals of the level. The
 * "Logic" tree reports its start and end here, and its end evicts the guest; events such as
 * "luggage-done" go to the "Routine" tree. A guest joins the shared list of guests at work when it
 * is activated and leaves it when deactivated, and the counts and the search for doubles go
 * through that list. SetSuite keeps both sides of the bond between guest and suite in step, and
 * clears the luggage away when the guest moves out. Reset takes the guest out of all this and
 * hands it to another tree.
 */
#include "level/guests/guest.h"

#include "engine/animation/rig_player.h"
#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "hotel/people/alps_guest.h"
#include "level/flow/level_controller.h"
#include "level/items/item_keeper.h"
#include "level/orders/move_in_order.h"
#include "level/orders/order_asset.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/servant.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

using engine::Ref;

/// Under the animated body.
static constexpr const char* ItemSlot = "itemFollower/itemSlot";

void Guest::Describe(engine::Type<Guest>& type) {
  type.Base<Character>()
      .Field("itemReceiver", &Guest::itemReceiver)
      .Field("itemSlot", &Guest::itemSlot)
      .Field("luggage", &Guest::luggage)
      .Field("ignoresGuestCounter", &Guest::ignoresGuestCounter)
      .Field("isSmiling", &Guest::isSmiling)
      .Field("resetBehavior", &Guest::resetBehavior)
      .Field("DestroyOnDisable", &Guest::DestroyOnDisable)
      .Field("IgnoreReset", &Guest::IgnoreReset)
      .Field("IgnoreRocket", &Guest::IgnoreRocket)
      .Call("IsServable", &Guest::IsServable)
      .Call("IsWaiting", &Guest::IsWaiting)
      .Call("HasPromise", &Guest::HasPromise)
      .Call("IsCalm", &Guest::IsCalm)
      .Call("IsSmiling", &Guest::IsSmiling)
      .Call("IsSad", &Guest::IsSad)
      .Call("IsInTheWay", &Guest::IsInTheWay)
      .Call("MeetsItsDouble", &Guest::MeetsItsDouble)
      .Call("GetSuite", &Guest::GetSuite)
      .Call("Arrive", &Guest::Arrive)
      .Call("Hurry", &Guest::Hurry)
      .Call("BeServedAt", &Guest::BeServedAt)
      .Call("RequestLuggage", &Guest::RequestLuggage)
      .Call("SpawnLuggage", &Guest::SpawnLuggage)
      .Call("CollectLuggage", &Guest::CollectLuggage)
      .Call("DecayOrderToRed", &Guest::DecayOrderToRed)
      .Call("SetOrderState", &Guest::SetOrderState)
      .Call("SetResetBehavior", &Guest::SetResetBehavior)
      .Call("ForceMoveIn", &Guest::ForceMoveIn)
      .Call("ForceVacate", &Guest::ForceVacate);
  Hears(type, &Guest::OnLevelEnd);
}

// Filters a copy of the list, so the shared one stays whole. IsServable comes first in the
// condition, because it also makes sure that there is an order to ask for its station.
std::vector<Guest*> Guest::WaitingFor(const Interactable& station) {
  std::vector<Guest*> waiting = engine::AtWork<Guest>::All();
  std::erase_if(waiting,
                [&](const Guest* guest) { return !guest->IsServable() || guest->order->Interactable() != &station; });
  return waiting;
}

// Each guest whose station takes the thing counts once, plus what its order's asset adds in
// "more". Two such guests with 0 and 2 more give 1 + 3 = 4.
int Guest::CountWanted(const ItemType& type) {
  int wanted = 0;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    const auto* service = guest->IsServable() ? dynamic_cast<IItemConsumer*>(guest->order->Interactable()) : nullptr;
    if (service && service->CanConsume(type)) wanted += 1 + guest->order->asset->more;
  }
  return wanted;
}

void Guest::OnCreate() {
  Character::OnCreate();
  if (!itemSlot && animator) itemSlot = animator->Object().Find(ItemSlot);
  if (engine::BehaviorTree* life = LogicBehavior()) {
    life->started.Add(this, &Guest::OnLifeStarted);
    life->ended.Add(this, &Guest::OnLifeEnded);
  }
  const HotelConfig* config = HotelConfig::Instance();
  if (!resetBehavior && config) resetBehavior = config->guestReset;
}

void Guest::OnActivate() {
  Character::OnActivate();
  // Reset sets this so that a second reset does not disturb a guest on its way out. Cleared here,
  // it lets a guest that is used again hear the next one.
  IgnoreReset = false;
  engine::AtWork<Guest>::Add(*this);
}

void Guest::OnDeactivate() {
  Character::OnDeactivate();
  engine::AtWork<Guest>::Remove(*this);
  if (DestroyOnDisable) Object().Destroy();
}

// Whoever is simply gone does not keep its suite.
void Guest::OnDestroy() {
  // The suite may have another owner by now, who must not lose it.
  if (suite && suite->Owner() == this) suite->SetOwner(nullptr);
}

bool Guest::IsWaiting() const {
  if (!IsServable()) return false;
  const Interactable* station = order->Interactable();
  return station && !station->isQueued;
}

// The desk is one station for many guests, so its isQueued alone does not tell whose turn it is.
// Of three servable guests at a queued desk, only the one that FirstServable returns is served.
// One whose order has gone beyond SERVABLE without being over needs no such check.
bool Guest::IsServed() const {
  const Interactable* service = order && !order->IsOver() ? order->Interactable() : nullptr;
  const auto* desk = dynamic_cast<const ReceptionDesk*>(service);
  return service && service->isQueued && !(desk && IsServable() && desk->FirstServable() != this);
}

static const ReceptionDesk* DeskOf(const Guest& guest) {
  return guest.order ? dynamic_cast<const ReceptionDesk*>(guest.order->Interactable()) : nullptr;
}

// Counts only while its order is at the desk; with any other order the answer is false, whatever
// the booking says.
bool Guest::HasPromise() const { return DeskOf(*this) && Booking::SuiteOf(*this); }

bool Guest::IsCalm() const { return order && order->GetSpeed() == Order::Speed::FAST; }

bool Guest::IsContent() const {
  const ReceptionDesk* desk = DeskOf(*this);
  return HasPromise() || (desk && desk->IsCalmed(*this));
}

bool Guest::IsInTheWay() const { return suite && suite->IsAwaited(); }

bool Guest::WaitsFor(const ItemType& thing) const {
  const auto* wanted = IsWaiting() ? dynamic_cast<const IItemConsumer*>(order->Interactable()) : nullptr;
  return wanted && wanted->CanConsume(thing);
}

bool Guest::SeesItsWish() const {
  return engine::AtWork<Servant>::First([this](const Servant& one) {
    return std::ranges::any_of(one.ItemsCarried(), [this](const ItemType& thing) { return WaitsFor(thing); });
  });
}

// Nobody is slowed down: with 560, somebody at 400 goes up to 560, and somebody at 700 stays at
// 700.
void Guest::Hurry(float speed) {
  if (personWalker && personWalker->speed < speed) personWalker->SetSpeed(speed);
}

// The guest itself is left out, or it would always meet its own look.
bool Guest::Meets(const std::string& skin) const {
  return engine::AtWork<Guest>::First([&](const Guest& one) {
    const auto* body = &one != this ? one.InChildren<engine::RigPlayer>() : nullptr;
    return body && body->Skin() == skin;
  });
}

bool Guest::MeetsItsDouble() const {
  const auto* body = InChildren<engine::RigPlayer>();
  return body && Meets(body->Skin());
}

// The suite

bool Guest::NeedsSuite() const {
  // The variable "checkIn" in the life tree tells those who come for a suite from those who do
  // not. The other conditions rule out whoever has one, has had one, has left or has lost
  // patience.
  engine::BehaviorTree* life = LogicBehavior();
  return !suite && !hasCheckedIn && !isEvicted && !(order && order->GetState() == Order::State::EXPIRED) && life &&
         life->Variables().Has("checkIn");
}

void Guest::SetSuite(Suite* value) {
  // The old suite is cleared while "suite" still points to it, because CollectLuggage looks for
  // the luggage place there. A receiver that BeServedAt set elsewhere is kept. Given the suite
  // that it has already, the guest skips this part and keeps its luggage.
  if (suite && suite != value) {
    suite->SetOwner(nullptr);
    if (itemReceiver == suite->itemReceiver) itemReceiver = nullptr;
    CollectLuggage();
  }
  suite = value;
  if (value) {
    value->SetOwner(this);
    // Only an empty receiver is filled, so a place chosen with BeServedAt goes before the suite's
    // own.
    if (!itemReceiver) itemReceiver = value->itemReceiver;
  }
  // The life tree knows the suite only through these variables. They are set for null too, or the
  // tree would still hold the room after moving out.
  if (engine::BehaviorTree* life = LogicBehavior()) {
    life->Variables().Set("trainerPoint", Ref<engine::SceneObject>(value ? &value->GuestPoint() : nullptr));
    life->Variables().Set("suite", Ref<engine::SceneObject>(value ? &value->Object() : nullptr));
  }
}

bool Guest::IsSad() const { return !LevelController::Closing() && (!isSmiling || (order && order->CostsSmile())); }

bool Guest::IsLetDown() const { return missesDream && !LevelController::Closing(); }

// A room that has no Suite moves the guest out, just as null does.
void Guest::ForceMoveIn(Ref<engine::SceneObject> room) { SetSuite(room ? room->Get<Suite>() : nullptr); }

void Guest::ForceVacate() {
  if (!suite) return;
  // Has to come first, since SetSuite(nullptr) forgets which suite it was.
  suite->MakeDirty();
  SetSuite(nullptr);
}

// Stations that are switched off are found as well. Null empties the receiver, and the next
// SetSuite with a suite fills it again.
void Guest::BeServedAt(Ref<engine::SceneObject> place) {
  itemReceiver = place ? place->InChildren<ItemConsumerVariant>(engine::Inactive::Include) : nullptr;
}

// Coming and going

void Guest::OnLifeStarted(engine::BehaviorTree*) {
  // Evict works once for each life, so a tree that starts again must clear the mark.
  isEvicted = false;
  LevelController* level = LevelController::Instance();
  if (!ignoresGuestCounter && level) level->OnGuestSpawned.Tell(*this);
}

void Guest::Arrive() {
  // A call that comes before the level is played returns without setting hasArrived, so a later
  // one can still count the guest.
  if (hasArrived || ignoresGuestCounter || !LevelController::Playing()) return;
  hasArrived = true;
  EventManager::Fire(Objective_GuestArrived{});
}

void Guest::Evict() {
  // The end of the life tree leads here as well, so a second call must do nothing, or the guest
  // would be counted twice.
  if (std::exchange(isEvicted, true)) return;
  leaveReason = "without an order";
  if (order) leaveReason = (order->asset ? order->asset->Path() + " " : "") + engine::EnumName(order->GetState());
  engine::Log::Info("{} leaves: {}", Object().Name(), leaveReason);
  // Fired for whoever goes, even with an expired order: it counts guests who are gone, not those
  // who were pleased.
  if (!ignoresGuestCounter) EventManager::Fire(Objective_GuestServed{});
}

// A guest without a suite whose order has expired has nothing more to give to keys or smiles. A
// dream not yet counted needs all that a key needs, hence the fall through. A key is settled at
// check-in, a smile only at check-out. Every other goal asks whether the guest can still pay.
bool Guest::CanStillAddTo(ObjectiveType goal) const {
  const bool gaveUp = !suite && order && order->GetState() == Order::State::EXPIRED;
  switch (goal) {
    case ObjectiveType::MatchKey:
      if (const auto* stay = dynamic_cast<const MoveInOrder*>(order.get()); stay && stay->IsDreamCounted())
        return false;
      [[fallthrough]];
    case ObjectiveType::Key:
      return !ignoresGuestCounter && !isEvicted && !gaveUp && !hasCheckedIn;
    case ObjectiveType::Smile:
      return !ignoresGuestCounter && !isEvicted && !gaveUp && !hasCheckedOut && isSmiling;
    default:
      return CanStillPay();
  }
}

// Luggage

engine::SceneObject* Guest::LuggagePlace() const { return suite ? suite->Object().Find("luggage") : nullptr; }

// Turns the suite's luggage place into a station for this guest's luggage, with a ghost at "pos",
// or at the place itself if there is no such spot. The place is switched on last, when item and
// listener are set. Without a suite this ends with an error in the log, and no "luggage-done"
// follows.
void Guest::RequestLuggage() {
  engine::SceneObject* place = LuggagePlace();
  ItemConsumer* consumer = place ? place->Get<ItemConsumer>() : nullptr;
  if (!consumer) return engine::Log::Error("{} has no place for its luggage", Object().Path());
  engine::SceneObject* spot = place->Find("pos");
  if (engine::Template* ghost = luggage.Ghost()) luggageGhost = ghost->Copy(spot ? spot : place);
  consumer->itemType = luggage;
  consumer->onDone.Add(this, &Guest::OnLuggageBrought);
  place->SetActive(true);
}

void Guest::OnLuggageBrought() {
  engine::SceneObject* place = LuggagePlace();
  if (!place) return;
  // It hangs on the suite and not on the place, which is switched off below. Its position comes
  // from the ghost, so the ghost must go only afterwards.
  luggageInstance = luggage.Instantiate(&suite->Object());
  if (luggageInstance) luggageInstance->SetPosition(luggageGhost ? luggageGhost->Position() : place->Position());
  if (luggageGhost) luggageGhost->Destroy();
  if (auto* consumer = place->Get<ItemConsumer>()) consumer->onDone.Clear();
  place->SetActive(false);
  if (RoutineBehavior()) RoutineBehavior()->SendEvent("luggage-done");
}

void Guest::SpawnLuggage(Ref<engine::SceneObject> place) {
  if (!place) return;
  if (auto* keeper = place->Get<ItemKeeper>())
    keeper->StoreNew(luggage);
  else
    luggage.Instantiate(place.Get());
}

void Guest::CollectLuggage() {
  // These two go even when there is no suite. The listener and the place can be reached only
  // through the suite, so whoever takes the suite away calls this first.
  if (luggageInstance) luggageInstance->Destroy();
  if (luggageGhost) luggageGhost->Destroy();
  engine::SceneObject* place = LuggagePlace();
  if (!place) return;
  // It may not have been brought yet, and nobody waits for it any more.
  if (auto* consumer = place->Get<ItemConsumer>()) consumer->onDone.Remove(this, &Guest::OnLuggageBrought);
  place->SetActive(false);
}

// The order

void Guest::DecayOrderToRed() {
  if (!order) return;
  // Renewing first makes the result the same however long it has waited. With 30 left after that
  // and "slow" at 8, Update is given 22.
  order->Renew();
  order->Update(order->GetRemainingTime() - currentOrderConfig.slow);
}

void Guest::SetOrderState(Order::State state) {
  if (order) order->SetState(state);
}

void Guest::CheerUp() {
  if (IsServable()) order->Renew();
  animator->SetInt("Impatience", 0);
  animator->SetBool("AngryMood", false);
  // Asked after the order was renewed, because the wait decides whether the order costs the smile.
  animator->SetBool("SuppressEmote", IsSad());
  animator->SetBool("HappyMood", true);
}

/// Nobody freezes there.
void Guest::Cheer() {
  CheerUp();
  auto* cold = Get<AlpsGuest>();
  if (cold && cold->IsFrozen())
    cold->WarmGuest();
  else
    PlayEmote(Emote::Happy);
}

void Guest::OnLevelEnd(const Level_End& event) {
  // Those without an order, or whose order is already in service, are left as they are.
  if (event.Win && IsServable()) Cheer();
}

void Guest::Reset(const Level_Reset&) {
  if (IgnoreReset) return;
  SetSuite(nullptr);
  if (order) order->Cancel();
  // The suite and the order are given up before this, so an inactive guest leaves neither behind.
  if (!Object().Active()) return Object().Destroy();

  IgnoreReset = true;
  isEvicted = true;  // Before the tree ends, which would count the guest as served.
  engine::BehaviorTree *life = LogicBehavior(), *routine = RoutineBehavior();
  if (life) life->SetEnabled(false);
  if (personWalker) personWalker->Stop();
  if (!routine || !life || !resetBehavior) return;
  routine->SetTree(resetBehavior);
  // The reset tree works with the life tree's variables, in which SetSuite has already emptied
  // "suite" and "trainerPoint".
  routine->Variables().ShareAllOf(life->Variables());
  if (personWalker) personWalker->SetEnabled(true);
  routine->SetEnabled(true);
  routine->Restart();
}

}  // namespace Corvane
