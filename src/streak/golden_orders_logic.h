#pragma once

#include "level/orders/perform_order.h"

namespace Corvane {

/// Spreads the golden orders that a level has over its guests, while a win streak runs.
class GoldenOrdersLogic {
 public:
  void Reset(int count) {
    goldenOrdersLeft = count;
    ordersSince = 0;
    isPayTold = false;
  }
  void HandleOrderAssigned(const PerformOrder::OrderAssigned& event);
  /// The first one in a level says that gold pays double as soon as one sees it.
  void TellPay(const Order::StateChange& change);

 private:
  int goldenOrdersLeft = 0;
  int ordersSince = 0;  ///< The last golden one, or the beginning.
  bool isPayTold = false;
};

}  // namespace Corvane
