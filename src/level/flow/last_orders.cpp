#include "level/flow/last_orders.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/animation/rig_renderer.h"
#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

/// Each suite that nobody lives in is made ready.
static void MakeBeds() {
  for (Suite* suite : engine::AtWork<Suite>::All())
    if (!suite->Owner() && !suite->IsClean()) suite->Clean();
}

void HurryGuests() {
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->CanStillPay()) guest->Hurry();
}

/// Whoever is on the way to something stops thinking of it.
static void DropErrands() {
  for (const Servant* one : engine::AtWork<Servant>::All()) {
    TaskQueue* queue = TaskQueue::GetInstance(one->GetRole());
    if (queue && one->CurrentTask) queue->Cancel(*one->CurrentTask, true);
  }
  TaskQueue::ClearAll();
}

static void Grant(Guest& guest) {
  if (Interactable* service = guest.order->Interactable()) service->ServeAtOnce(guest);
}

/// False when nobody wants anything that is left.
static bool HandOutOneThing() {
  for (Servant* one : engine::AtWork<Servant>::All())
    for (const ItemType& thing : one->ItemsCarried()) {
      const auto* given = dynamic_cast<const IItemConsumer*>(one->CurrentTask.Get());
      if (given && given->CanConsume(thing)) continue;  // Somebody is taking it just now.
      Guest* guest = engine::AtWork<Guest>::First([&](const Guest& other) { return other.WaitsFor(thing); });
      if (!guest) continue;
      Grant(*guest);
      one->UseItem(thing.key, false);
      return true;
    }
  return false;
}

static bool IsPaying(const Guest& guest) {
  return guest.HasMovedIn() && dynamic_cast<const ReceptionDesk*>(guest.order->Interactable());
}

engine::Routine GrantWhatIsUnderWay() {
  const bool isTimeUp = !LevelController::TakesTasks();
  std::vector<engine::Ref<Guest>> promised;
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsServable() && (isTimeUp || guest->IsServed() || guest->HasPromise() || IsPaying(*guest)))
      promised.emplace_back(*guest);
  DropErrands();
  while (HandOutOneThing()) co_await engine::NextFrame();
  for (const engine::Ref<Guest>& guest : promised) {
    if (!guest || !guest->IsServable()) continue;
    Grant(*guest);
    co_await engine::NextFrame();
  }
}

/// Nobody wants to miss it.
static void CallEverybody() {
  LevelDirector::SendEventToAllGuests("wake-up", {});
  HurryGuests();
}

/// On the way to its place in line the guest's wish would slide over that of somebody who stands there.
static bool PassesWishes(const Guest& guest, const GuestQueue& line) {
  constexpr float wish = 110, row = 200;
  const bool hasPlace = line.FindFirst([&](const Guest& one) { return &one == &guest; });
  const engine::Ref<engine::SceneObject> place = hasPlace ? line.GetSeat(guest.Object()) : nullptr;
  if (!place) return !hasPlace;
  const engine::Vec3 here = guest.Object().Position(), way = place->Position() - here;
  return engine::AtWork<Guest>::First([&](const Guest& other) {
    const engine::Vec3 there = other.Object().Position() - here;
    const float ahead = way.x < 0 ? -there.x : there.x;
    return &other != &guest && other.IsReady() && ahead > -wish && ahead < std::abs(way.x) &&
           std::abs(there.y - way.y) < row;
  });
}

/// Newcomers stand behind the door for a moment, and cannot be seen before they walk.
static bool HasComeIn(const Guest& guest) {
  const auto* body = guest.InChildren<engine::RigRenderer>();
  return !body || (body->color.a == 1 && guest.personWalker->CurrentSpeed() > 0);
}

/// Nobody has to arrive at the desk first.
static void OpenWishes() {
  for (Guest* guest : engine::AtWork<Guest>::All()) {
    const auto* desk = guest->order ? dynamic_cast<ReceptionDesk*>(guest->order->Interactable()) : nullptr;
    if (desk && guest->order->GetState() == Order::State::NON_SERVABLE && desk->Queue() && HasComeIn(*guest) &&
        !PassesWishes(*guest, *desk->Queue()))
      guest->SetOrderState(Order::State::SERVABLE);
  }
}

/// False when all others dance.
static bool WantsAnyoneAnything() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.order && !one.order->IsOver(); });
}

/// Whoever is first in line, if there is one. Null while a hand is there already.
static engine::SceneObject* ShowWhomToTap() {
  const auto isFirst = [](const Guest& one) { return CheckInLine::CouldBeServed(one) && !one.order->IsLocked(); };
  const Guest* guest = engine::AtWork<Guest>::First(isFirst);
  if (!guest) guest = engine::AtWork<Guest>::First(&CheckInLine::CouldBeServed);
  return guest ? HintController::AskForTap(guest->Object()) : nullptr;
}

/// What can be granted by a tap now.
static std::vector<std::shared_ptr<Order>> OpenOrders() {
  std::vector<std::shared_ptr<Order>> open;
  for (const Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsReady()) open.push_back(guest->order);
  return open;
}

float LastOrdersLast() {
  const LevelDirector* level = LevelDirector::Instance();
  return level ? level->lastOrders : 0;
}

engine::Routine LastOrders(float& left) {
  constexpr float othersCome = 0.1f, goalIsRead = 0.6f, thinks = 1.2f, hesitates = 1.8f;
  constexpr float firstTap = 3.5f;  // Slow hands have all of the time, too.
  co_await engine::Seconds(othersCome);
  if (!engine::AtWork<Guest>::First(std::mem_fn(&Guest::CanStillPay))) co_return;
  if (const LevelController* level = LevelController::Instance()) level->CheerUpGuests();
  CallEverybody();
  OpenWishes();
  co_await GrantWhatIsUnderWay();
  co_await engine::Seconds(goalIsRead);
  left = LastOrdersLast();
  std::vector<std::shared_ptr<Order>> asked = OpenOrders();
  const auto now = [] { return engine::Clock::Get().Time(); };
  float hesitated = 0, idle = 0;
  bool hasBegun = false;  // By now only a tap serves anybody.
  engine::Ref<engine::SceneObject> hand;
  const auto guide = [&] {
    const bool isTapped =
        std::ranges::any_of(asked, [](const auto& one) { return one->GetState() != Order::State::SERVABLE; });
    asked = OpenOrders();
    hasBegun = hasBegun || isTapped;
    idle = isTapped ? 0 : idle + engine::Clock::Get().Delta();
    if (idle < hesitates && hand) std::exchange(hand, nullptr)->SetActive(false);
    if (engine::SceneObject* shown = idle < hesitates ? nullptr : ShowWhomToTap()) hand = shown;
  };
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsReady()) guest->FaceCamera();
  EventManager::Fire(Level_LastOrders{});
  // Whoever has just paid may think of something else.
  for (double last = now(); left > 0 && now() < last + thinks;) {
    if (WantsAnyoneAnything()) last = now();
    MakeBeds();
    CallEverybody();
    OpenWishes();
    co_await engine::NextFrame();
    const float seconds = engine::Clock::Get().Delta();
    guide();
    if (!hasBegun && hesitated < firstTap)
      hesitated += seconds;
    else
      left -= seconds;
  }
  left = 0;
  if (hand) hand->SetActive(false);
}

}  // namespace Corvane
