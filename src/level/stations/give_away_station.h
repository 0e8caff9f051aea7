#pragma once

#include "engine/scene/component.h"
#include "level/items/item_type.h"

namespace engine {
class ObjectPool;
}

namespace Corvane {

class GuestQueue;
class OrderItem;

/// Gives things to the guest whose turn it is, without a servant.
class GiveAwayStation : public engine::Component {
 public:
  static void Describe(engine::Type<GiveAwayStation>& type);

  void GiveAway(const ItemType& type);
  void GiveAwayFrom(engine::Ref<engine::ObjectPool> pool);

 private:
  /// What that guest waits for; null when that is no delivery.
  std::shared_ptr<OrderItem> CurrentOrder() const;

  engine::Ref<GuestQueue> queue;
};

}  // namespace Corvane
