#include "level/flow/cheers.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/last_orders.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/stage_ui.h"
#include "level/interactables/interactable.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/reception_desk.h"
#include "level/staff/servant.h"
#include "level/stations/company.h"
#include "level/stations/routine_station.h"

namespace Corvane {

/// Less than any wish pays, so that nobody is better left waiting. It is doubled, too.
static constexpr int tip = 6;
/// Seconds until one looks again who is left.
static constexpr float oneByOne = 0.2f;

/// The hostess has asked which room it is to be.
static bool AwaitsChoice(const Guest& guest) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(guest.order.get());
  return stay && !stay->IsMoveOut() && guest.IsServable();
}

bool IsAnyoneServed() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.IsServed() && !AwaitsChoice(one); });
}

/// Null for those who want no picture together.
static ScratchStation* CameraFor(const Guest& guest) {
  auto* station = guest.order && !guest.order->IsOver() ? guest.order->Interactable() : nullptr;
  const auto* queue = station ? station->Get<GuestQueue>() : nullptr;
  return queue && queue->IsServedTogether() ? dynamic_cast<ScratchStation*>(station) : nullptr;
}

/// Somebody is on the way to the camera, or waits there for others.
static bool IsAnyoneMissing() {
  return engine::AtWork<Guest>::First([](const Guest& one) {
    return CameraFor(one) && (one.order->GetState() == Order::State::NON_SERVABLE || one.order->lacksCompany);
  });
}

/// The camera has a self-timer, so that no family goes home without its picture.
static void TakePictures() {
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    ScratchStation* camera = guest->IsWaiting() ? CameraFor(*guest) : nullptr;
    if (!camera) continue;
    if (auto* company = camera->Get<Company>()) company->Begin();
    for (const Guest* one : Guest::WaitingFor(*camera)) one->order->lacksCompany = false;  // Nobody else will come.
    camera->ServeAll();
  }
}

static bool IsPictureShown() { return std::ranges::any_of(engine::Scenes::Get().All<Company>(), &Company::IsShowing); }

static bool AskAtDesks(bool (ReceptionDesk::*whatIsLeft)()) {
  return std::ranges::count_if(engine::Scenes::Get().All<ReceptionDesk>(), whatIsLeft) > 0;
}

/// Does what needs no player any more, all of it at once. False once nothing is left.
static bool FinishWork() {
  const bool hasPaid = AskAtDesks(&ReceptionDesk::TakePayments);
  MakeBeds();
  bool isAnyoneIn = false;
  while (AskAtDesks(&ReceptionDesk::AskNextIn)) isAnyoneIn = true;
  return hasPaid || isAnyoneIn || IsAnyoneMissing();
}

/// Nobody is left outside: for the party there is room for all.
static void AskRestIn() {
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->NeedsSuite() && guest->IsServable() && dynamic_cast<const MoveInOrder*>(guest->order.get()))
      guest->TellServed("suite-ready");
}

static std::vector<GuestBubble*> OpenWishes() {
  const StageUI* display = StageUI::Instance();
  std::vector<GuestBubble*> wishes =
      display ? display->Object().AllInChildren<GuestBubble>() : std::vector<GuestBubble*>();
  std::erase_if(wishes, [](const GuestBubble* wish) { return !wish->IsOpen(); });
  return wishes;
}

/// Whoever waits for a suite may still have one that is given back now.
static bool IsGivenUp(const GuestBubble* wish) {
  const Guest& guest = *wish->ShownOrder()->guest;
  return !guest.NeedsSuite() && !CameraFor(guest);
}

static void TakeTip(GuestBubble* wish, int& tips) {
  wish->Tip(tip);
  tips += 2 * tip;
}

engine::Routine FinishErrands(int& tips) {
  constexpr float longestErrand = 4;
  EventManager::Fire(Level_Applause{});
  GrantWhatIsUnderWay();
  for (float left = longestErrand; FinishWork() && left > 0; left -= oneByOne) {
    for (GuestBubble* wish : OpenWishes())
      if (IsGivenUp(wish)) TakeTip(wish, tips);
    co_await engine::Seconds(oneByOne);
  }
  TakePictures();
}

engine::Routine Cheer(int& tips) {
  constexpr float applause = 1.2f;
  EventManager::Fire(Level_Applause{});
  for (Servant* servant : engine::AtWork<Servant>::All()) servant->Cheer();
  for (float left = applause; left > 0; left -= oneByOne) {
    // Some have only just come in.
    AskRestIn();
    for (GuestBubble* wish : OpenWishes()) TakeTip(wish, tips);
    co_await engine::Seconds(oneByOne);
  }
  while (IsPictureShown()) co_await engine::NextFrame();
}

}  // namespace Corvane
