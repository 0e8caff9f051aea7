/*
 * Settles which guest a tap is for when guests, their thoughts and suites overlap, and then
 * carries it out. Whichever Tappable receives the tap compares all those under the finger by Wants
 * and distance, asks the best one whether it gives way to a suite, and calls its OnTapped. That
 * turns to the desk or to Send. A tap that comes too early is kept in isRemembered, and OnFrame
 * sends it once there is a station for it.
 */
#include "level/guests/tappable.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/scene/scenes.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/thought.h"
#include "level/orders/order_asset.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

using engine::EventSystem;
using engine::PointerDownHandler;

// Has to sit on the guest's own object, since the result is dereferenced unchecked; OnFrame
// therefore looks for the guest first.
Guest& Tappable::Owner() const { return *Get<Guest>(); }

// An order that is over counts as none, so the guest is then treated as being between two orders.
Interactable* Tappable::Station() const {
  const Guest& guest = Owner();
  return guest.order && !guest.order->IsOver() ? guest.order->Interactable() : nullptr;
}

// Call it only with a desk that came from Station, because that guarantees the order that is read
// here.
bool Tappable::IsOnTheWayTo(const ReceptionDesk* desk) const {
  return desk && Owner().order->GetState() == Order::State::NON_SERVABLE;
}

Tappable::Want Tappable::Wants() const {
  const Guest& guest = Owner();
  const Interactable* station = Station();
  if (dynamic_cast<const ReceptionDesk*>(station)) {
    // Asked before the state of the order, so during double pay even a guest in service or on the
    // way wants its tap now.
    if (LevelController::IsDoublePayTold()) return Want::Now;
    if (guest.order->GetState() == Order::State::IN_SERVICE) return Want::Nothing;
    return guest.IsServable() ? Want::Now : Want::Later;
  }
  // Whoever has no suite wants nothing after the first order.
  const bool isExpected = guest.GetSuite() || (guest.itemReceiver && !guest.order);
  // A guest with a station is of interest only if that is its own itemReceiver; one without a
  // station, only if an order is still to come.
  if (station ? station != guest.itemReceiver.Get() : !isExpected) return Want::Nothing;
  if (guest.IsWaiting()) return Want::Now;
  // Between orders there is something to wait for only as long as the level is undecided.
  return station || LevelController::Undecided() ? Want::Later : Want::Nothing;
}

/// Somebody waits for that one.
static bool IsWanted(const Suite& suite) {
  return std::ranges::any_of(engine::Scenes::Get().All<ReceptionDesk>(),
                             [&](const ReceptionDesk* desk) { return desk->Line().NextFor(suite); });
}

/// For whoever the player has tapped right before.
static bool IsKeptByTap(const Suite& suite) {
  return std::ranges::any_of(engine::Scenes::Get().All<ReceptionDesk>(), [&](const ReceptionDesk* desk) {
    return desk->HasJustPicked() && desk->Line().PickedToWaitFor(suite);
  });
}

bool Tappable::GivesWay(const Suite* behind) const {
  const auto* desk = dynamic_cast<const ReceptionDesk*>(Station());
  // Someone bound for the desk gives way only while still walking, not when checking in, and only
  // to a suite that somebody waits for.
  if (desk) return behind && IsWanted(*behind) && IsOnTheWayTo(desk) && !CheckInLine::CheckInOf(Owner());
  const Suite* suite = Owner().GetSuite();
  // The player has just picked a guest for this suite, so the next tap goes to the suite and not
  // to the one who lives there, unless its wish is at hand.
  if (suite && behind == suite && IsKeptByTap(*suite) && !suite->IsWishAtHand()) return true;
  const bool isPassing = behind && behind != suite;
  const bool hasWish = Station() || (suite && suite->HasWish());
  // A guest who wants something later gives way to any suite but its own. Without a station or a
  // wish it gives way in any case, even with no suite behind it.
  return suite && Wants() == Want::Later && (isPassing || !hasWish);
}

void Tappable::OnPointerDown(engine::PointerEvent& event) {
  const EventSystem& events = EventSystem::Get();
  const float finger = engine::Camera::Main()->ScreenToWorld(engine::Vec3(event.position)).x;
  const auto urgency = [&](const Tappable& one) {
    // Pairs compare the want first and the distance second. Of two guests with the same want, 0.5
    // and 2 units from the finger, the first wins, as -0.5 is more than -2.
    return std::pair(one.Wants(), -std::abs(one.Object().Position().x - finger));
  };
  Tappable* meant = nullptr;
  const Suite* behind = nullptr;
  bool isThoughtOf = false, hidesWish = false;
  for (const engine::RaycastHit& hit : events.RaycastAll(event.position)) {
    const engine::SceneObject* handler = EventSystem::HandlerAbove<PointerDownHandler>(hit.object.Get());
    auto* one = handler ? handler->Get<Tappable>() : nullptr;
    const auto* suite = handler ? handler->Get<Suite>() : nullptr;
    if (suite) behind = suite;
    // What somebody waits for at a station, that one hears of.
    hidesWish = hidesWish || (one && one->Wants() == Want::Nothing && one->Owner().IsWaiting());
    // On a tie the earlier hit stands. Further hits on the same guest are thus skipped, and
    // isThoughtOf keeps telling what its first hit was.
    if (!one || one->Wants() == Want::Nothing || (meant && urgency(*one) <= urgency(*meant))) continue;
    meant = one;
    isThoughtOf = hit.object->InParents<Thought>();
  }
  // A waiting guest whose tap belongs to its station outweighs one who merely wants something
  // later, but not one who wants it now.
  if (hidesWish && meant && meant->Wants() == Want::Later) meant = nullptr;
  // A tap on the thought itself is unmistakable, so it does not give way to a suite.
  if (meant && (isThoughtOf || !meant->GivesWay(behind))) return meant->OnTapped(event);
  events.SendBehind(Object(), &PointerDownHandler::OnPointerDown, event);
}

void Tappable::OnTapped(engine::PointerEvent& event) {
  Guest& guest = Owner();
  auto* desk = dynamic_cast<ReceptionDesk*>(Station());
  // ServeAtOnce stands last because it acts: it is tried only when all else holds, and if it
  // declines, the tap goes on below.
  if (desk && LevelController::IsDoublePayTold() && guest.IsServable() && desk->ServeAtOnce(guest)) return;
  // The line may just have moved up.
  if (desk && CheckInLine::CheckInOf(guest)) return desk->OnPointerDown(event);
  Send();
}

bool Tappable::IsSeenTo() const {
  const Interactable* tray = Owner().itemReceiver.Get();
  return isRemembered || (tray && tray->isQueued);
}

void Tappable::Send() {
  // Cleared first, so that it is set again only at the end, when there is still no station.
  isRemembered = false;
  if (Wants() == Want::Nothing) return;
  Guest& guest = Owner();
  Interactable* station = Station();
  if (auto* desk = dynamic_cast<ReceptionDesk*>(station)) return desk->OnTapped(&guest);
  const GuestOrderAsset* wish = Thought::NextWishOf(guest);
  // A wish that is a CustomRoutineOrder is not brought to the guest, so it keeps the station of
  // the current order, if there is one.
  const bool isBrought = wish && !dynamic_cast<const CustomRoutineOrder*>(wish);
  if (isBrought) station = guest.itemReceiver.Get();
  // Without a station the tap is remembered, and OnFrame calls this again later.
  station ? station->Invoke() : void(isRemembered = true);
}

void Tappable::OnFrame() {
  if (!Get<Guest>()) return;
  // It was for the next wish. Who has had all of them pays for another tap.
  isRemembered = isRemembered && LevelController::Undecided() && !dynamic_cast<const ReceptionDesk*>(Station());
  // A station that would be invoked in vain is not tried yet; the tap stays remembered until that
  // changes.
  if (isRemembered && Station() && !Station()->IsInVain()) Send();
}

}  // namespace Corvane
