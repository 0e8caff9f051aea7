#include "level/hud/last_orders_clock.h"

#include <cmath>

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"

namespace Corvane {

void LastOrdersClock::Describe(engine::Type<LastOrdersClock>& type) {
  type.Field("dial", &LastOrdersClock::dial)
      .Field("ring", &LastOrdersClock::ring)
      .Field("left", &LastOrdersClock::left);
  Hears(type, &LastOrdersClock::OnPrepare, &LastOrdersClock::OnLastOrders);
}

void LastOrdersClock::OnPrepare(const Level_Prepare&) {
  StopRoutines();
  dial->SetActive(false);
}

void LastOrdersClock::OnLastOrders(const Level_LastOrders& event) { Start(CountDown(event.Seconds)); }

engine::Routine LastOrdersClock::CountDown(float seconds) {
  dial->SetActive(true);
  for (float rest = seconds; rest > 0 && LevelController::TakesTasks(); rest -= engine::Clock::Get().Delta()) {
    ring->SetFillAmount(rest / seconds);
    left->SetText(std::to_string(int(std::ceil(rest))));
    co_await engine::NextFrame();
  }
  dial->SetActive(false);
}

}  // namespace Corvane
