/*
 * Behaviour tasks that put orders into named queues and let guests take them. IssueOrder and
 * FillOrderQueue supply a queue, while DirectedOrder enters it as a taker and stays running until
 * TryAssignOrder gives it an order. From then on PerformOrder does the work. FilteredDirectedOrder
 * refuses certain assets, and the small tasks at the end answer within a single tick.
 */
#include "level/orders/directed_orders.h"

#include "level/guests/guest.h"

namespace Corvane {

using engine::TaskStatus;

void IssueOrder::Describe(engine::Type<IssueOrder>& type) {
  type.Field("order", &IssueOrder::orderAsset)
      .Field("orderQueue", &IssueOrder::orderQueue)
      .Field("instantAction", &IssueOrder::instantAction);
}

void IssueOrder::OnStart() {
  queuedOrder = std::make_shared<IQueuedOrder>(orderAsset.Get());
  queue = OrderQueue::Get(orderQueue);
  if (queue) queue->Add(queuedOrder);
}

TaskStatus IssueOrder::OnTick() {
  // An instant action does not wait for a taker.
  return instantAction || queuedOrder->IsAssigned() ? TaskStatus::Success : TaskStatus::Running;
}

void IssueOrder::OnEnd() {
  // Takes back an order when the task ends. An instant one must stay, since its task is over
  // before anybody may have taken it.
  if (queue && !instantAction) queue->Remove(queuedOrder);
}

void FillOrderQueue::OrderCount::Describe(engine::Type<OrderCount>& type) {
  type.Field("order", &OrderCount::order).Field("count", &OrderCount::count);
}

void FillOrderQueue::Describe(engine::Type<FillOrderQueue>& type) {
  type.Field("orders", &FillOrderQueue::orders)
      .Field("totalCount", &FillOrderQueue::totalCount)
      .Field("filler", &FillOrderQueue::filler)
      .Field("orderQueue", &FillOrderQueue::orderQueue)
      .Field("shuffle", &FillOrderQueue::shuffle);
}

void FillOrderQueue::OnStart() {
  OrderQueue* queue = OrderQueue::Get(orderQueue);
  if (!queue) return;
  // A negative count becomes 0 here; cast directly to size_t it would be enormous.
  const size_t total = size_t(std::max(0, totalCount.Get()));
  std::vector<std::shared_ptr<IQueuedOrder>> fresh;
  // Kinds are used in list order until the total is reached, and the filler makes up the rest. For
  // a total of 5, two of A and one of B give A, A, B and two fillers; for a total of 2, B is left
  // out.
  for (const OrderCount& kind : orders)
    for (int i = 0; i < kind.count && fresh.size() < total; ++i)
      fresh.push_back(std::make_shared<IQueuedOrder>(kind.order.Get()));
  while (fresh.size() < total) fresh.push_back(std::make_shared<IQueuedOrder>(filler));
  queue->ReplaceOrders(fresh, shuffle);
}

void DirectedOrder::Describe(engine::Type<DirectedOrder>& type) {
  type.Base<PerformOrder>()
      .Field("orderFoundEvent", &DirectedOrder::orderFoundEvent)
      .Field("orderQueue", &DirectedOrder::orderQueue);
}

void DirectedOrder::OnStart() {
  // The guest is needed by TryAssignOrder, and the old order and flag must be gone before Add
  // makes this task known to the queue. Clearing them later could wipe a fresh assignment.
  FindGuest();
  WarnIfRunning();
  order = nullptr;
  eventFired = false;
  queue = OrderQueue::Get(orderQueue);
  if (queue) queue->Add(*this);
}

bool DirectedOrder::TryAssignOrder(IQueuedOrder& queued) {
  OrderAsset* asset = queued.GetOrderAsset();
  // An asset may choose among others, so only the order tells what it is.
  std::shared_ptr<Order> made = asset ? asset->CreateOrder(*guest) : nullptr;
  // A refusal leaves this task and the queued order as they were; the order just made is dropped.
  if (!made || !Wants(made->asset)) return false;
  SetOrder(std::move(made));
  // Keeps the asset that was queued, which may differ from the one the order was made of.
  orderAsset.Set(asset);
  queued.OnOrderAssigned();
  return true;
}

TaskStatus DirectedOrder::OnTick() {
  if (!order) return TaskStatus::Running;
  // The flag is set on the first tick with an order, whether or not an event is named, so the
  // event is sent at most once per start, before the order is performed.
  if (!std::exchange(eventFired, true) && !orderFoundEvent.Get().empty()) Owner().SendEvent(orderFoundEvent.Get());
  return PerformOrder::OnTick();
}

void DirectedOrder::OnEnd() {
  // Leaves the queue before the base class ends the order.
  if (queue) queue->Remove(*this);
  PerformOrder::OnEnd();
}

void FilteredDirectedOrder::Describe(engine::Type<FilteredDirectedOrder>& type) {
  type.Base<DirectedOrder>().Field("filter", &FilteredDirectedOrder::filter);
}

// The filter lists what is refused, so an empty one lets everything through.
bool FilteredDirectedOrder::Wants(const OrderAsset* asset) const { return !std::ranges::count(filter.Get(), asset); }

TaskStatus FilterOrder::OnTick() {
  const Guest* guest = Get<Guest>();
  engine::BehaviorTree* life = guest ? guest->LogicBehavior() : nullptr;
  // The name must match the variable in the guest's tree letter for letter. A guest without it
  // counts as success, so the tree goes on.
  if (!life || !life->Variables().Has("forbidenOrders")) return TaskStatus::Success;
  auto forbidden = life->Variables().Use<std::vector<OrderAsset*>>("forbidenOrders");
  // Added without a check for duplicates.
  forbidden->value.push_back(order);
  return TaskStatus::Success;
}

TaskStatus ReserveOneOrder::OnTick() {
  OrderQueue* queue = OrderQueue::Get(queueName);
  if (queue) queue->ReserveOneOrder();
  return queue ? TaskStatus::Success : TaskStatus::Failure;
}

void GetUnReservedOrdersCount::Describe(engine::Type<GetUnReservedOrdersCount>& type) {
  type.Field("queueName", &GetUnReservedOrdersCount::queueName).Field("result", &GetUnReservedOrdersCount::result);
}

TaskStatus GetUnReservedOrdersCount::OnTick() {
  const OrderQueue* queue = OrderQueue::Get(queueName);
  // Without a queue the result keeps its former value, and the failure tells the tree not to rely
  // on it.
  if (queue) result.Set(queue->UnReservedOrdersCount());
  return queue ? TaskStatus::Success : TaskStatus::Failure;
}

}  // namespace Corvane
