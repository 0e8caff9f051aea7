/*
 * Asks LevelController every frame how long last orders still run, and shows the dial with its
 * net, the shield, or nothing. No state is kept between frames, so the picture follows the
 * controller at once.
 */
#include "level/hud/last_orders_clock.h"

#include "level/flow/last_orders.h"
#include "level/flow/level_controller.h"

namespace Corvane {

void LastOrdersClock::Describe(engine::Type<LastOrdersClock>& type) {
  type.Field("dial", &LastOrdersClock::dial)
      .Field("shield", &LastOrdersClock::shield)
      .Field("net", &LastOrdersClock::net)
      .Field("left", &LastOrdersClock::left)
      .Field("hand", &LastOrdersClock::hand);
}

void LastOrdersClock::OnFrame() {
  constexpr float round = 360;
  const float seconds = LevelController::LastOrdersLeft();
  dial->SetActive(seconds > 0);
  net->SetActive(seconds > 0);
  const bool isWon = LevelController::Playing() && LevelController::IsPayDoubled();
  shield->SetActive(isWon && seconds <= 0 && !LevelController::IsPartyOn());
  // The parts below only matter while the dial is seen.
  if (seconds <= 0) return;
  // With a quarter of the time left, the fill is 0.25 and the hand stands at 90 degrees.
  const float part = seconds / LastOrdersLast();
  left->SetFillAmount(part);
  hand->SetLocalRotation(part * round);
}

}  // namespace Corvane
