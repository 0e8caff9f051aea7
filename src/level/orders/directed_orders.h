#pragma once

#include "level/orders/order_queue.h"
#include "level/orders/perform_order.h"

/// What a level's director does to have the guests order something in particular, and what guests do to wait for that.
namespace Corvane {

/// Puts an order into a queue. It lasts until a guest has taken the order, unless `instantAction` leaves it there.
class IssueOrder : public engine::Task {
 public:
  static void Describe(engine::Type<IssueOrder>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  engine::Shared<OrderAsset*> orderAsset;
  engine::Shared<std::string> orderQueue{""};
  bool instantAction = false;
  engine::Ref<OrderQueue> queue;
  std::shared_ptr<IQueuedOrder> queuedOrder;
};

/// Fills a queue anew: so many of each kind, and `filler` for the rest.
class FillOrderQueue : public engine::Task {
 public:
  struct OrderCount {
    static void Describe(engine::Type<OrderCount>& type);

    engine::Shared<OrderAsset*> order;
    engine::Shared<int> count{1};
  };

  static void Describe(engine::Type<FillOrderQueue>& type);
  void OnStart() override;

 private:
  std::vector<OrderCount> orders;
  engine::Shared<int> totalCount;
  OrderAsset* filler = nullptr;
  engine::Shared<std::string> orderQueue{""};
  engine::Shared<bool> shuffle{true};
};

/// The guest waits in a queue for an order, and performs it.
class DirectedOrder : public PerformOrder, public IQueuedGuest {
 public:
  static void Describe(engine::Type<DirectedOrder>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;
  bool TryAssignOrder(IQueuedOrder& queued) override;

 protected:
  /// Whether the guest takes it at all.
  virtual bool Wants(const OrderAsset*) const { return true; }

 private:
  engine::Shared<std::string> orderFoundEvent{""};  ///< Told to its own tree.
  engine::Shared<std::string> orderQueue{""};
  engine::Ref<OrderQueue> queue;  ///< Where it waits, or has waited.
  bool eventFired = false;
};

/// The same, except for what the guest has had enough of.
class FilteredDirectedOrder : public DirectedOrder {
 public:
  static void Describe(engine::Type<FilteredDirectedOrder>& type);

 protected:
  bool Wants(const OrderAsset* asset) const override;

 private:
  engine::Shared<std::vector<OrderAsset*>> filter;
};

/// From now on the guest has had enough of an order: it joins the variable "forbidenOrders" of its life.
class FilterOrder : public engine::Task {
 public:
  static void Describe(engine::Type<FilterOrder>& type) { type.Field("order", &FilterOrder::order); }
  engine::TaskStatus OnTick() override;

 private:
  OrderAsset* order = nullptr;
};

class ReserveOneOrder : public engine::Task {
 public:
  static void Describe(engine::Type<ReserveOneOrder>& type) { type.Field("queueName", &ReserveOneOrder::queueName); }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<std::string> queueName{""};
};

class GetUnReservedOrdersCount : public engine::Task {
 public:
  static void Describe(engine::Type<GetUnReservedOrdersCount>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<std::string> queueName{""};
  engine::Shared<int> result;
};

}  // namespace Corvane
