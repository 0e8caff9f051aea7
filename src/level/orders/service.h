#pragma once

#include "engine/tree/task.h"
#include "level/guests/guest.h"

namespace Corvane {

/// What a servant does for a guest at a station. The guest's patience stands still until it is done, or broken off.
class Service {
 public:
  void Begin(const Guest* guest) {
    order = guest ? guest->order : nullptr;
    if (order) order->SetState(Order::State::IN_SERVICE);
  }
  void End(engine::TaskStatus result) {
    if (order && result != engine::TaskStatus::Success && order->GetState() == Order::State::IN_SERVICE)
      order->SetState(Order::State::SERVABLE);
    order = nullptr;
  }

 private:
  std::shared_ptr<Order> order;
};

}  // namespace Corvane
