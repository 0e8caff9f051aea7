#include "level/flow/last_orders.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"

namespace Corvane {

static bool IsThere(const Guest& guest) { return !guest.IsEvicted(); }

bool LendAHand() {
  const auto isDirty = [](const Suite& one) { return !one.Owner() && !one.IsClean(); };
  if (Suite* suite = engine::AtWork<Suite>::First(isDirty)) suite->Clean();
  const auto desks = engine::Scenes::Get().All<ReceptionDesk>();
  return std::ranges::count_if(desks, &ReceptionDesk::AskNextIn) > 0;
}

engine::Routine LastOrders() {
  constexpr float shortest = 4, forEachGuest = 1, longest = 6, othersCome = 0.1f, signIsRead = 1.1f, oneByOne = 0.25f;
  co_await engine::Seconds(othersCome);
  const auto guests =
      std::ranges::count_if(engine::AtWork<Guest>::All(), [](const Guest* one) { return IsThere(*one); });
  if (guests == 0) co_return;
  if (const LevelController* level = LevelController::Instance()) level->CheerUpGuests();
  co_await engine::Seconds(signIsRead);
  const float seconds = std::min(shortest + forEachGuest * float(guests), longest);
  EventManager::Fire(Level_LastOrders{seconds});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double end = now() + seconds;
  for (double next = now(); engine::AtWork<Guest>::First(IsThere) && now() < end;) {
    if (now() >= next) {
      LendAHand();
      next += oneByOne;
    }
    LevelDirector::SendEventToAllGuests("wake-up", {});  // Nobody wants to miss it.
    co_await engine::NextFrame();
  }
}

}  // namespace Corvane
