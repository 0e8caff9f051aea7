#include "level/flow/last_orders.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/cheers.h"
#include "level/guests/guest.h"
#include "level/staff/servant.h"

namespace Corvane {

static bool IsAnyoneWaiting() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.order && !one.order->IsOver(); });
}

engine::Routine LastOrders() {
  constexpr float longest = 7, hesitation = 3, familiesHear = 0.1f, signIsRead = 0.9f;
  co_await engine::Seconds(familiesHear);
  if (!IsAnyoneWaiting()) co_return;
  co_await engine::Seconds(signIsRead);
  EventManager::Fire(Level_LastOrders{longest});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double end = now() + longest;
  for (double worked = now(); IsAnyoneWaiting() && now() < std::min(end, worked + hesitation);) {
    const bool isStaffBusy = engine::AtWork<Servant>::First([](const Servant& one) { return one.IsBusy(); });
    if (isStaffBusy || IsAnyoneMissing()) worked = now();
    co_await engine::NextFrame();
  }
}

}  // namespace Corvane
