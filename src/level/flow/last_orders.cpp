#include "level/flow/last_orders.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/staff/servant.h"

namespace Corvane {

static bool IsAnyoneWaiting() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.order && !one.order->IsOver(); });
}

engine::Routine LastOrders() {
  constexpr float longest = 7, hesitation = 3;
  if (!IsAnyoneWaiting()) co_return;
  EventManager::Fire(Level_LastOrders{longest});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double end = now() + longest;
  for (double worked = now(); IsAnyoneWaiting() && now() < std::min(end, worked + hesitation);) {
    if (engine::AtWork<Servant>::First([](const Servant& one) { return one.IsBusy(); })) worked = now();
    co_await engine::NextFrame();
  }
}

}  // namespace Corvane
