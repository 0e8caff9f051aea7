#pragma once

#include <string>

namespace Corvane {

/// Says for analytics where money or boosters come from or go to, and which product of the store paid for them.
struct FlowMessage {
  std::string Source;
  std::string PurchaseSource = "none";
};
using BalanceFlowMessage = FlowMessage;
using BoosterFlowMessage = FlowMessage;

/// What is left of a stock after a change. It never falls below 0 and never overflows.
int Changed(int stock, int change);

}  // namespace Corvane
