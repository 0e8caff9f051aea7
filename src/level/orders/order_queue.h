#pragma once

#include <list>
#include <string>

#include "engine/scene/component.h"
#include "level/orders/order_asset.h"

namespace Corvane {

struct Level_Reset;

/// Who waits in a queue for an order. It leaves the queue in its end step.
class IQueuedGuest {
 public:
  virtual ~IQueuedGuest() = default;
  /// False when the guest does not want it.
  virtual bool TryAssignOrder(class IQueuedOrder& order) = 0;
};

/// An order that waits for a guest, until one has taken it.
class IQueuedOrder {
 public:
  explicit IQueuedOrder(OrderAsset* asset) : asset(asset) {}
  OrderAsset* GetOrderAsset() const { return asset; }
  void OnOrderAssigned() { isAssigned = true; }
  bool IsAssigned() const { return isAssigned; }

 private:
  OrderAsset* asset;
  bool isAssigned = false;
};

/// Brings guests together with the orders that a level's director has for them; whoever waited longer comes first.
class OrderQueue : public engine::Component {
 public:
  static void Describe(engine::Type<OrderQueue>& type);

  /// No name is "default". An unknown one is an error and gives null.
  static OrderQueue* Get(const std::string& name);

  void Add(IQueuedGuest& guest);
  void Add(std::shared_ptr<IQueuedOrder> order);
  void Remove(IQueuedGuest& guest);
  void Remove(const std::shared_ptr<IQueuedOrder>& order);
  /// What waits is given up for these.
  void ReplaceOrders(const std::vector<std::shared_ptr<IQueuedOrder>>& fresh, bool shuffle);

  void ReserveOneOrder() { ++reservedOrdersCount; }
  int UnReservedOrdersCount() const { return int(orders.size()) - reservedOrdersCount; }

  using Component::Get;
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void OnLevelReset(const Level_Reset&);
  /// Lets all behaviours see how many wait.
  void PublishCounters() const;

  std::string name = "default";
  OrderAsset* emergencyPack = nullptr;  ///< For a guest who finds no order waiting.
  std::list<IQueuedGuest*> guests;
  std::list<std::shared_ptr<IQueuedOrder>> orders;
  int reservedOrdersCount = 0;
};

}  // namespace Corvane
