/*
 * Brings a pooled thing through the air to a guest whose order takes it. Send checks the guest,
 * marks the order as in service, cancels errands that have lost their purpose and starts Fly. Fly
 * moves the thing frame by frame, then hands it to the receiver or consumes it.
 */
#include "level/items/treat.h"

#include "engine/collections/object_pool.h"
#include "engine/time/clock.h"
#include "engine/time/easing.h"
#include "level/items/item.h"
#include "level/items/item_source.h"
#include "level/staff/task_queue.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

void Treat::Describe(engine::Type<Treat>& type) { type.Field("itemType", &Treat::itemType).Call("Send", &Treat::Send); }

void Treat::OnCreate() { pool = Item::AddPool(Object(), itemType); }

/// Where the guest takes such a thing, or null.
static ItemConsumerVariant* ReceiverOf(const Guest& guest, const ItemType& type) {
  auto* receiver = guest.order ? dynamic_cast<ItemConsumerVariant*>(guest.order->Interactable()) : nullptr;
  return receiver && receiver->CanConsume(type) ? receiver : nullptr;
}

/// Nobody is to fetch what nobody waits for any more.
static void CallOffErrands(const ItemType& type) {
  // A single servable guest who still takes this kind is enough to keep all errands.
  if (engine::AtWork<Guest>::First([&](const Guest& one) { return one.IsServable() && ReceiverOf(one, type); })) return;
  for (Interactable* station : engine::AtWork<Interactable>::All()) {
    const auto* source = station->isQueued ? dynamic_cast<const IItemSource*>(station) : nullptr;
    TaskQueue* tasks = source && source->CanProduce(type) ? TaskQueue::GetInstance(station->servantRole) : nullptr;
    if (tasks) tasks->Cancel(*station, true);
  }
}

void Treat::Send(engine::Ref<engine::SceneObject> who) {
  Guest* guest = who ? who->Get<Guest>() : nullptr;
  if (!guest || !guest->IsWaiting() || !ReceiverOf(*guest, itemType)) return;
  // Set before CallOffErrands, which asks each guest whether it is servable, so that this one is
  // judged by its new state.
  guest->order->SetState(Order::State::IN_SERVICE);
  CallOffErrands(itemType);
  engine::SceneObject& thing = pool->Get();
  thing.SetPosition(Object().Position());
  thing.SetActive(true);
  Start(Fly(thing.Get<Item>(), guest));
}

engine::Routine Treat::Fly(engine::Ref<Item> thing, engine::Ref<Guest> guest) {
  constexpr float seconds = 0.6f, height = 120;
  const engine::Vec3 from = Object().Position();
  for (float flown = 0; flown < seconds && guest; flown += engine::Clock::Get().Delta()) {
    const float part = engine::Ease(engine::Easing::InOutQuad, flown / seconds);
    // The start is fixed but the target is read each frame, so the flight follows a slot that
    // moves.
    engine::Vec3 place = engine::Lerp(from, guest->itemSlot->Position(), part);
    // The factor 4 makes the arc peak at exactly the height: halfway, part is 0.5 and 120 is
    // added; at both ends nothing is.
    place.y += height * 4 * part * (1 - part);
    thing->Object().SetPosition(place);
    co_await engine::NextFrame();
  }
  // Looked up again, since the guest may have gone or changed its order during the flight.
  ItemConsumerVariant* receiver = guest ? ReceiverOf(*guest, itemType) : nullptr;
  if (receiver)
    receiver->onDone.Invoke(receiver->Object(), itemType, thing);
  else
    thing->Consume();
}

/// What is still in the air.
void Treat::OnDeactivate() {
  for (Item* thing : Object().AllInChildren<Item>()) thing->Consume();
}

}  // namespace Corvane
