/*
 * Matches waiting guests with waiting orders. Whichever side arrives is first offered to the other
 * side's list, oldest first, and joins its own list only when nobody there agrees; the guest's
 * TryAssignOrder has the last word. Queues enter a table by name when they are created, which is
 * how Get finds them. The lists and the count of reservations start afresh with each level reset.
 */
#include "level/orders/order_queue.h"

#include "engine/tree/variable.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

static constexpr const char* DefaultQueue = "default";
static engine::OrderedMap<std::string, engine::Ref<OrderQueue>> queues;

void OrderQueue::Describe(engine::Type<OrderQueue>& type) {
  type.Field("name", &OrderQueue::name).Field("emergencyPack", &OrderQueue::emergencyPack);
}

OrderQueue* OrderQueue::Get(const std::string& name) {
  const std::string& key = name.empty() ? DefaultQueue : name;
  const auto* found = queues.Find(key);
  if (found && *found) return found->Get();
  engine::Log::Error("OrderQueue with key {} doesn't exists!", key);
  return nullptr;
}

void OrderQueue::OnCreate() {
  queues[name] = this;
  PublishCounters();
  EventManager::Subscribe(this, &OrderQueue::OnLevelReset);
}

void OrderQueue::OnDestroy() {
  // A later queue of the same name takes over the entry in OnCreate. The comparison keeps the
  // older one from removing its successor when it goes.
  if (queues[name] == this) queues.Remove(name);
}

void OrderQueue::Add(IQueuedGuest& guest) {
  // Whoever takes an order may change the lists.
  for (const auto& order : std::list(orders)) {
    if (!guest.TryAssignOrder(*order)) continue;
    orders.remove(order);
    // List and reservations shrink together, so what is unreserved stays the same: five orders
    // with two reserved leave three, and after this four with one reserved still leave three.
    --reservedOrdersCount;
    return PublishCounters();
  }
  // The emergency order lives only for this statement, so a guest must not keep a reference to it.
  // It was never in the list, which is why neither the list nor the reservations change.
  if (IQueuedOrder emergency(emergencyPack); emergencyPack && guest.TryAssignOrder(emergency)) return;
  guests.push_back(&guest);
  PublishCounters();
}

void OrderQueue::Add(std::shared_ptr<IQueuedOrder> order) {
  for (IQueuedGuest* guest : std::list(guests)) {
    // The copy holds bare pointers, and a guest may have left the real list during an earlier
    // TryAssignOrder. Looking it up again comes before the call, so that nobody who has left is
    // touched.
    if (!std::ranges::count(guests, guest) || !guest->TryAssignOrder(*order)) continue;
    guests.remove(guest);
    --reservedOrdersCount;
    return PublishCounters();
  }
  orders.push_back(std::move(order));
  PublishCounters();
}

void OrderQueue::Remove(IQueuedGuest& guest) {
  if (guests.remove(&guest)) PublishCounters();
}

void OrderQueue::Remove(const std::shared_ptr<IQueuedOrder>& order) {
  if (orders.remove(order)) PublishCounters();
}

void OrderQueue::ReplaceOrders(const std::vector<std::shared_ptr<IQueuedOrder>>& fresh, bool shuffle) {
  orders.clear();
  // Guests who already wait choose first, in the order given; only what they leave over is
  // shuffled. If two of them take the first two of five orders, the other three are mixed.
  for (const auto& one : fresh) Add(one);
  if (!shuffle) return;
  std::vector<std::shared_ptr<IQueuedOrder>> mixed(orders.begin(), orders.end());
  engine::Random::Get().Shuffle(mixed);
  orders.assign(mixed.begin(), mixed.end());
}

void OrderQueue::OnLevelReset(const Level_Reset&) {
  reservedOrdersCount = 0;
  guests.clear();
  orders.clear();
  PublishCounters();
}

void OrderQueue::PublishCounters() const {
  // The global variables have one pair of names for all queues, so only the default queue may
  // write them.
  if (name != DefaultQueue) return;
  engine::VariableTable& all = engine::GlobalVariables::Get().variables;
  all.Set("directedGuests", int(guests.size()));
  all.Set("directedOrders", int(orders.size()));
}

}  // namespace Corvane
