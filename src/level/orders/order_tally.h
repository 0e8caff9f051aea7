#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

class Guest;
class OrderAsset;

/// Shows one more of its object's children for each served order of some kinds. A person in it looks like the guest.
class OrderTally : public engine::Component {
 public:
  static void Describe(engine::Type<OrderTally>& type);
  /// Each try of a level begins with none.
  void OnActivate() override;

 private:
  void Add(Guest* guest);
  void OnStateChange(const Order::StateChange& change);

  std::vector<OrderAsset*> orders;
  bool smiling = false;  ///< Only those of guests who have kept their smile.
};

}  // namespace Corvane
