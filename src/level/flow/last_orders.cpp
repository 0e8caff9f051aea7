#include "level/flow/last_orders.h"

#include <functional>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/hud/gold_rain.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

bool MakeBed() {
  Suite* suite = engine::AtWork<Suite>::First([](const Suite& one) { return !one.Owner() && !one.IsClean(); });
  if (suite) suite->Clean();
  return suite;
}

/// Nobody wants to miss it.
static void CallEverybody() {
  LevelDirector::SendEventToAllGuests("wake-up", {});
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->CanStillPay()) guest->Hurry();
}

static bool CanAnyonePay() { return engine::AtWork<Guest>::First(std::mem_fn(&Guest::CanStillPay)); }

static bool IsAnythingToTap() {
  return engine::AtWork<Guest>::First(std::mem_fn(&Guest::IsReady)) ||
         engine::AtWork<FallingCoin>::First([](const FallingCoin& one) { return !one.IsCollected(); });
}

static bool WaitsToPay(const Guest& guest) {
  const auto* stay = guest.IsServable() ? dynamic_cast<const MoveInOrder*>(guest.order.get()) : nullptr;
  return stay && stay->IsMoveOut();
}

/// Whoever was called in time, or stood at the desk by then, still pays double.
static void KeepPromises() {
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsServed() || WaitsToPay(*guest)) guest->order->MakeGolden();
}

engine::Routine LastOrders(float& left) {
  constexpr float othersCome = 0.1f, signIsRead = 1.1f, longest = 8, oneByOne = 0.25f, thinks = 0.5f;
  co_await engine::Seconds(othersCome);
  if (!CanAnyonePay()) co_return;
  if (const LevelController* level = LevelController::Instance()) level->CheerUpGuests();
  CallEverybody();
  co_await engine::Seconds(signIsRead);
  EventManager::Fire(Level_LastOrders{});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double end = now() + longest;
  left = lastOrdersLast;
  // Whoever has just paid may think of something else.
  for (double next = now(), last = next; left > 0 && now() < end && now() < last + thinks;) {
    if (CanAnyonePay()) last = now();
    if (now() >= next) {
      MakeBed();
      next += oneByOne;
    }
    CallEverybody();
    co_await engine::NextFrame();
    if (IsAnythingToTap()) left -= engine::Clock::Get().Delta();
  }
  left = 0;
  KeepPromises();
}

}  // namespace Corvane
