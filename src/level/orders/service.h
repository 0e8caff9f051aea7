#pragma once

#include "engine/tree/task.h"
#include "level/guests/guest.h"
#include "level/guests/tappable.h"
#include "level/orders/order_asset.h"

namespace Corvane {

/// What a servant does for a guest at a station. The guest's patience stands still until it is done, or broken off.
/// Where the wish showed what follows, too, the tap was for that as well.
class Service {
 public:
  void Begin(const Guest* guest) {
    order = guest ? guest->order : nullptr;
    if (order) order->SetState(Order::State::IN_SERVICE);
  }
  void End(engine::TaskStatus result) {
    const bool isDone = result == engine::TaskStatus::Success;
    if (order && !isDone && order->GetState() == Order::State::IN_SERVICE) order->SetState(Order::State::SERVABLE);
    if (order && isDone && order->guest && order->asset->leadsOn) order->guest->Get<Tappable>()->Remember();
    order = nullptr;
  }

 private:
  std::shared_ptr<Order> order;
};

}  // namespace Corvane
