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

}  // namespace Corvane
