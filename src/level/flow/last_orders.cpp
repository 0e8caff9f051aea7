#include "level/flow/last_orders.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/staff/servant.h"

namespace Corvane {

static bool IsAnyoneThere() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return !one.IsEvicted(); });
}

/// Nobody waits for the player: the staff is at work, or guests are asleep or on the way.
static bool IsAllAskedFor() {
  return engine::AtWork<Servant>::First([](const Servant& one) { return one.IsBusy(); }) ||
         !engine::AtWork<Guest>::First([](const Guest& one) { return one.IsWaiting(); });
}

engine::Routine LastOrders() {
  constexpr float longest = 6, hesitation = 3, othersCome = 0.1f, signIsRead = 0.9f;
  co_await engine::Seconds(othersCome);
  if (!IsAnyoneThere()) co_return;
  co_await engine::Seconds(signIsRead);
  EventManager::Fire(Level_LastOrders{longest});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double end = now() + longest;
  for (double asked = now(); IsAnyoneThere() && now() < std::min(end, asked + hesitation);) {
    if (IsAllAskedFor()) asked = now();
    LevelDirector::SendEventToAllGuests("wake-up", {});  // Nobody wants to miss it.
    co_await engine::NextFrame();
  }
}

}  // namespace Corvane
