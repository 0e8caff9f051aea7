#include "level/hud/last_orders_clock.h"

#include <cmath>

#include "level/flow/last_orders.h"
#include "level/flow/level_controller.h"

namespace Corvane {

void LastOrdersClock::Describe(engine::Type<LastOrdersClock>& type) {
  type.Field("dial", &LastOrdersClock::dial)
      .Field("ring", &LastOrdersClock::ring)
      .Field("left", &LastOrdersClock::left);
}

void LastOrdersClock::OnFrame() {
  const float seconds = LevelController::LastOrdersLeft();
  dial->SetActive(seconds > 0);
  if (seconds <= 0) return;
  ring->SetFillAmount(seconds / LastOrdersLast());
  left->SetText(std::to_string(int(std::ceil(seconds))));
}

}  // namespace Corvane
