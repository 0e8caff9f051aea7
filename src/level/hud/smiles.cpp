/*
 * Keeps one face for each guest whose order was completed or has expired, and counts those that
 * still smile. The list grows with the state changes of orders and is emptied when a level is
 * prepared. Apart from that list, it can look among the guests at work for one whose smile is
 * about to go.
 */
#include "level/hud/smiles.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"
#include "level/staff/servant.h"

namespace Corvane {

void Smiles::Describe(engine::Type<Smiles>& type) {
  type.Field("coinsForAll", &Smiles::coinsForAll).Call("InDanger", &Smiles::InDanger);
  Hears(type, &Smiles::OnPrepare, &Smiles::OnStateChange);
}

void Smiles::OnPrepare(const Level_Prepare&) { faces.clear(); }

int Smiles::Kept() const { return int(std::ranges::count(faces, true, &Face::isSmiling)); }

/// By somebody who has nothing else to do, and without others having to leave first.
static bool CanBeServedNow(const Guest& guest) {
  if (!guest.IsReady() || !guest.IsWaiting()) return false;
  const auto* stay = dynamic_cast<const MoveInOrder*>(guest.order.get());
  const Servant* servant = Servant::GetServant(guest.order->servant);
  return servant && !servant->IsBusy() && !(stay && stay->LacksSuite());
}

Guest* Smiles::InDanger() const {
  constexpr float enoughToRead = 4.5f, tooLate = 3;
  // The order must cost the smile at 4.5 but not yet at 3, so a guest is found only between these
  // two limits.
  return engine::AtWork<Guest>::First([](const Guest& guest) {
    return guest.isSmiling && CanBeServedNow(guest) && guest.order->CostsSmile(enoughToRead) &&
           !guest.order->CostsSmile(tooLate);
  });
}

void Smiles::OnStateChange(const Order::StateChange& change) {
  Guest* guest = change.order->guest.Get();
  const bool isSettled = change.state == Order::State::COMPLETE || change.state == Order::State::EXPIRED;
  if (!isSettled || !guest || guest->ignoresGuestCounter) return;
  auto face = std::ranges::find(faces, guest, [](const Face& one) { return one.guest.Get(); });
  if (face == faces.end()) face = faces.insert(face, {*guest});
  // A guest may settle several orders; a smile lost at one of them cannot come back with a later
  // one.
  face->isSmiling &= guest->isSmiling;
}

}  // namespace Corvane
