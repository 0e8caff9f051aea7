#include "level/flow/last_orders.h"

#include <functional>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/suite.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"

namespace Corvane {

void MakeBeds() {
  for (Suite* suite : engine::AtWork<Suite>::All())
    if (!suite->Owner() && !suite->IsClean()) suite->Clean();
}

void HurryGuests() {
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->CanStillPay()) guest->Hurry();
}

/// Nobody wants to miss it.
static void CallEverybody() {
  LevelDirector::SendEventToAllGuests("wake-up", {});
  HurryGuests();
}

static bool CanAnyonePay() { return engine::AtWork<Guest>::First(std::mem_fn(&Guest::CanStillPay)); }

static void ShowWhomToTap() {
  if (const Guest* guest = engine::AtWork<Guest>::First(&CheckInLine::CouldBeServed))
    HintController::AskForTap(guest->Object());
}

float LastOrdersLast() {
  const LevelDirector* level = LevelDirector::Instance();
  return level ? level->lastOrders : 0;
}

engine::Routine LastOrders(float& left) {
  constexpr float othersCome = 0.1f, signIsRead = 1.1f, thinks = 0.5f;
  constexpr float handPoints = 0.5f, firstTap = 1.5f;  // Slow hands have all of the time, too.
  co_await engine::Seconds(othersCome);
  if (!CanAnyonePay()) co_return;
  if (const LevelController* level = LevelController::Instance()) level->CheerUpGuests();
  CallEverybody();
  co_await engine::Seconds(signIsRead);
  EventManager::Fire(Level_LastOrders{});
  const auto now = [] { return engine::Clock::Get().Time(); };
  left = LastOrdersLast();
  float hesitated = 0;
  const int goldBefore = ObjectivesController::ScoreObjective->GoldScore();
  const auto hasBegun = [=] {
    return ObjectivesController::ScoreObjective->GoldScore() > goldBefore ||
           engine::AtWork<Servant>::First(std::mem_fn(&Servant::IsBusy));
  };
  // Whoever has just paid may think of something else.
  for (double last = now(); left > 0 && now() < last + thinks;) {
    if (CanAnyonePay()) last = now();
    MakeBeds();
    CallEverybody();
    co_await engine::NextFrame();
    const float seconds = engine::Clock::Get().Delta();
    if (hesitated < firstTap && !hasBegun()) {
      hesitated += seconds;
      if (hesitated >= handPoints) ShowWhomToTap();
    } else {
      hesitated = firstTap;
      left -= seconds;
    }
  }
  left = 0;
}

}  // namespace Corvane
