#include "level/flow/cheers.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/animation/rig_player.h"
#include "engine/input/input.h"
#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "level/flow/last_orders.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/served_in_a_row.h"
#include "level/hud/stage_ui.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/objectives/score_objective.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/selector.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/company.h"
#include "level/stations/routine_station.h"

namespace Corvane {

/// There is time to bring what is carried, but not to think long about a suite. In seconds, as all of these.
static constexpr float longestErrand = 2.2f, longestChoice = 1.5f;
/// Taps before that were still meant for somebody, in seconds.
static constexpr float tapsGoOn = 1.5f;
/// Far less than any wish pays, so that nobody is better left waiting.
static constexpr int tip = 3;

bool IsAnyoneServed() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.IsServed(); });
}

/// What is in somebody's hands goes to one who waits for it, as if the player had still tapped there.
static void BringWhatIsCarried() {
  for (const Servant* servant : engine::AtWork<Servant>::All())
    for (const ItemType& carried : servant->ItemsCarried()) {
      const Guest* guest = engine::AtWork<Guest>::First([&](const Guest& one) {
        const auto* wanted = one.IsWaiting() ? dynamic_cast<const IItemConsumer*>(one.order->Interactable()) : nullptr;
        return wanted && wanted->CanConsume(carried);
      });
      TaskQueue* tasks = TaskQueue::GetInstance(servant->GetRole());
      if (guest && tasks) guest->order->Interactable()->isQueued = tasks->Enqueue(*guest->order->Interactable());
    }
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
static bool TakePictures() {
  bool taken = false;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    ScratchStation* camera = guest->IsWaiting() ? CameraFor(*guest) : nullptr;
    if (!camera) continue;
    if (auto* company = camera->Get<Company>()) company->Begin();
    for (const Guest* one : Guest::WaitingFor(*camera)) one->order->lacksCompany = false;  // Nobody else will come.
    camera->ServeAll();
    taken = true;
  }
  return taken;
}

static bool IsPictureShown() { return std::ranges::any_of(engine::Scenes::Get().All<Company>(), &Company::IsShowing); }

/// Also from those who have only now come to the desk.
static bool TakePayments() {
  const auto desks = engine::Scenes::Get().All<ReceptionDesk>();
  return std::ranges::count_if(desks, &ReceptionDesk::TakePayments) > 0;
}

/// On the way to the desk with the luggage.
static bool IsAnyoneAboutToPay() {
  return engine::AtWork<Guest>::First([](const Guest& one) {
    const auto* stay = dynamic_cast<const MoveInOrder*>(one.order.get());
    return stay && stay->IsMoveOut() && !stay->IsOver();
  });
}

/// The hostess does not wait for the player any more.
static void ChooseSuite() {
  const Guest* guest = engine::AtWork<Guest>::First([](const Guest& one) { return !one.GetSuite() && one.IsServed(); });
  const auto* stay = guest ? dynamic_cast<const MoveInOrder*>(guest->order.get()) : nullptr;
  for (const bool best : {true, false})
    for (Suite* suite : engine::AtWork<Suite>::All()) {
      const Selector* offer = suite->Selector();
      if (stay && offer && offer->IsSelectable() && stay->IsRight(*suite) == best) return offer->onSelected();
    }
}

/// The staff is still with them, or a room for them is about to be free.
static bool IsWorthWaiting(const Order& wish) {
  return wish.lacksCompany || wish.guest->IsServed() || (wish.guest->NeedsSuite() && IsAnyoneAboutToPay());
}

/// From the front of the hall to its rooms.
static GuestBubble* NextWish(bool isStaffWorking) {
  const StageUI* display = StageUI::Instance();
  std::vector<GuestBubble*> wishes =
      display ? display->Object().AllInChildren<GuestBubble>() : std::vector<GuestBubble*>();
  std::erase_if(wishes, [=](const GuestBubble* wish) {
    return !wish->IsOpen() || (isStaffWorking && IsWorthWaiting(*wish->ShownOrder()));
  });
  const auto lowest =
      std::ranges::min_element(wishes, {}, [](const auto* wish) { return wish->Object().Position().y; });
  return lowest == wishes.end() ? nullptr : *lowest;
}

/// Whoever has found no suite joins the party with a drink.
static void OfferDrink(const Guest& guest) {
  auto* body = guest.NeedsSuite() ? guest.InChildren<engine::RigPlayer>() : nullptr;
  if (!body) return;
  body->SetSlotSprite(body->FindSlot("item-right"), ItemType{"juice"}.Icon());
  body->PlayOver("carry_right");
}

namespace {

/// Lets the rest go by in a moment, so that whoever does not want to see it earns just the same.
class FastForward {
 public:
  ~FastForward() {
    if (isOn && engine::Clock::Get().Scale() == fast) engine::Clock::Get().SetScale(normal);
  }
  /// Each frame, since a pause ends at normal speed.
  void Update(bool isTapped) {
    engine::Clock& clock = engine::Clock::Get();
    if (isTapped && !std::exchange(isOn, true)) normal = clock.Scale();
    if (isOn && clock.Scale() != 0) clock.SetScale(fast);
  }

 private:
  static constexpr float fast = 10;
  float normal = 1;
  bool isOn = false;
};

}  // namespace

engine::Routine Cheer(int& tips) {
  constexpr float between = 0.2f, tipLands = 0.9f, pictureIsSeen = 1.7f, applause = 0.8f;
  const double bell = engine::Clock::Get().Time();
  const auto since = [=] { return float(engine::Clock::Get().Time() - bell); };
  FastForward rest;
  float end = 0;
  const auto takePayments = [&] {
    if (TakePayments()) end = std::max(end, since() + paymentLands);
  };
  const auto wait = [&](float seconds) -> engine::Routine {
    for (; seconds > 0; seconds -= engine::Clock::Get().Delta()) {
      takePayments();
      co_await engine::NextFrame();
      rest.Update(since() > tapsGoOn && engine::Input::Get().Pressed(engine::PointerButton::Left));
    }
  };
  const auto* bells = engine::Scenes::Get().First<ServedInARow>();
  BringWhatIsCarried();
  takePayments();
  co_await wait(between);
  for (int guests = 1;;) {
    const bool isStaffWorking = since() < longestErrand;
    const bool isMissing = isStaffWorking && IsAnyoneMissing();
    if (since() > longestChoice) ChooseSuite();
    if (isStaffWorking && LendAHand()) end = since() + paymentLands;
    if (!isMissing && TakePictures()) end = since() + pictureIsSeen;
    takePayments();
    if (GuestBubble* wish = NextWish(isStaffWorking)) {
      OfferDrink(*wish->ShownOrder()->guest);
      wish->Tip(tip);
      tips += tip * (IScoreObjective::IsGoldDoubled() ? 2 : 1);
      if (bells) bells->Ring(++guests);
      end = std::max(end, since() + tipLands);
      co_await wait(between);
    } else if (isStaffWorking && IsAnyoneServed()) {
      end = std::max(end, since() + paymentLands);
      co_await wait(between);
    } else if (isMissing || (isStaffWorking && IsAnyoneAboutToPay())) {
      co_await wait(between);
    } else {
      break;
    }
  }
  for (Servant* servant : engine::AtWork<Servant>::All()) servant->Cheer();
  end = std::max(end, since() + applause);
  while (since() < end) co_await wait(end - since());
  while (IsPictureShown()) co_await wait(between);
}

}  // namespace Corvane
