#include "level/hud/smiles.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"

namespace Corvane {

void Smiles::Describe(engine::Type<Smiles>& type) {
  type.Field("coinsForAll", &Smiles::coinsForAll);
  Hears(type, &Smiles::OnPrepare, &Smiles::OnStateChange);
}

void Smiles::OnPrepare(const Level_Prepare&) {
  guests.clear();
  sad.clear();
}

void Smiles::OnStateChange(const Order::StateChange& change) {
  Guest* guest = change.order->guest.Get();
  const bool isSettled = change.state == Order::State::COMPLETE || change.state == Order::State::EXPIRED;
  if (!isSettled || !guest || guest->ignoresGuestCounter) return;
  const auto remember = [guest](List& list) {
    if (!std::ranges::count(list, guest, &engine::Ref<Guest>::Get)) list.emplace_back(*guest);
  };
  remember(guests);
  if (!guest->isSmiling) remember(sad);
}

}  // namespace Corvane
