#pragma once

#include "level/orders/perform_order.h"

namespace Corvane {

/// Spreads the golden orders that a level has over its guests, while a win streak runs.
class GoldenOrdersLogic {
 public:
  void Reset(int count) { goldenOrdersLeft = count; }
  void HandleOrderAssigned(const PerformOrder::OrderAssigned& event);
  /// Guests say why they pay double as soon as one sees their gold.
  void TellReason(const Order::StateChange& change);

 private:
  int goldenOrdersLeft = 0, reasonsTold = 0;
};

}  // namespace Corvane
