/*
 * Hands out a fixed list of places and takes them back. Reset fills freeSeats from the configured
 * seats. After that Take moves a seat over to takenSeats, together with its occupant, and
 * ReleaseSeat moves it back and looks after the first in the queue. Which free seat somebody gets
 * is decided in TakeSeat, where personal goes before inOrder, inOrder before nearest, and chance
 * decides when none of them is set.
 */
#include "level/rooms/seat_pool.h"

#include "engine/animation/rig_player.h"
#include "engine/base/random.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/character.h"
#include "hotel/places/room_base.h"

namespace Corvane {

void SeatPool::Describe(engine::Type<SeatPool>& type) {
  type.Field("seats", &SeatPool::seats)
      .Field("room", &SeatPool::room)
      .Field("ignoreReset", &SeatPool::ignoreReset)
      .Field("inOrder", &SeatPool::inOrder)
      .Field("nearest", &SeatPool::nearest)
      .Field("personal", &SeatPool::personal)
      .Field("behind", &SeatPool::behind)
      .Call("TakeSeat", &SeatPool::TakeSeat)
      .Call("KeepSeatAt", &SeatPool::KeepSeatAt)
      .Call("ReleaseSeat", &SeatPool::ReleaseSeat)
      .Call("HasFreeSeats", &SeatPool::HasFreeSeats)
      .Call("HasSeatFor", &SeatPool::HasSeatFor);
}

// Until Reset has run here, freeSeats is empty, and TakeSeat treats everybody as if all seats were
// taken.
void SeatPool::OnStart() {
  EventManager::Subscribe(this, &SeatPool::OnLevelReset);
  Reset();
}

void SeatPool::OnFrame() {
  // The loop runs over a copy, because ReleaseSeat erases from takenSeats and may add the next one
  // from the queue to it.
  for (const auto& [occupant, seat] : std::vector(takenSeats))
    if (!occupant) ReleaseSeat(occupant);
}

void SeatPool::OnLevelReset(const Level_Reset&) {
  if (!ignoreReset) Reset();
}

// Whoever waited is dropped from the queue without "seat-ready", and has to ask again.
void SeatPool::Reset() {
  freeSeats = seats;
  takenSeats.clear();
  queue.clear();
}

bool SeatPool::HasSeat(Thing occupant) const {
  return std::ranges::count(takenSeats, occupant, &std::pair<Thing, Thing>::first) > 0;
}

// When seats are personal, an empty occupant or one without a RigPlayer fits none of them.
bool SeatPool::IsFor(const Thing& seat, const Thing& occupant) const {
  const auto* body = personal && occupant ? occupant->InChildren<engine::RigPlayer>() : nullptr;
  return !personal || (body && body->Skin() == seat->Name());
}

bool SeatPool::HasSeatFor(Thing occupant) const {
  return HasSeat(occupant) || std::ranges::any_of(freeSeats, [&](const Thing& one) { return IsFor(one, occupant); });
}

SeatPool::Thing SeatPool::TakeSeat(Thing occupant) {
  auto known = std::ranges::find(takenSeats, occupant, &std::pair<Thing, Thing>::first);
  if (known != takenSeats.end()) return known->second;
  // The room is only a way out and is not noted in takenSeats, so the same occupant can still get
  // a real seat later.
  if (freeSeats.empty()) {
    if (room) return room->Object();
    if (occupant) queue.emplace_back(occupant->Get<Character>());
    return {};
  }
  if (personal) {
    const auto own = std::ranges::find_if(freeSeats, [&](const Thing& one) { return IsFor(one, occupant); });
    return own != freeSeats.end() ? Take(occupant, own) : Thing();
  }
  const auto number = [this](const Thing& one) { return NumberOf(one); };
  const auto way = [&](const Thing& one) {
    // With 5 seats and behind = 2, seats 0 to 2 all get turn 5, so distance decides among them.
    // Seats 3 and 4 get 6 and 7, and so come last and in their order. With behind = 0 all are
    // equal, and distance alone counts.
    const size_t turn = std::max(NumberOf(one) + 1 + size_t(behind), seats.size());
    return std::pair(turn, (one->Position() - occupant->Position()).Flat().Length());
  };
  // Seats that were given back stand at the end of freeSeats, so the order is taken from their
  // number in seats.
  if (inOrder) return Take(occupant, std::ranges::min_element(freeSeats, {}, number));
  if (nearest) return Take(occupant, std::ranges::min_element(freeSeats, {}, way));
  return Take(occupant, freeSeats.begin() + engine::Random::Get().Range(0, int(freeSeats.size())));
}

SeatPool::Thing SeatPool::TakeLastSeat(Thing occupant) {
  if (HasSeat(occupant) || freeSeats.empty()) return TakeSeat(occupant);
  return Take(occupant, std::ranges::max_element(freeSeats, {}, [this](const Thing& one) { return NumberOf(one); }));
}

// The first free seat nearer than 50 to the place is taken, not the nearest of them. An occupant
// who has a seat keeps that one.
void SeatPool::KeepSeatAt(Thing occupant, Thing place) {
  constexpr float near = 50;
  const auto isThere = [&](const Thing& one) { return (one->Position() - place->Position()).Flat().Length() < near; };
  const auto seat = std::ranges::find_if(freeSeats, isThere);
  if (seat != freeSeats.end() && !HasSeat(occupant)) Take(occupant, seat);
}

SeatPool::Thing SeatPool::Take(Thing occupant, std::vector<Thing>::iterator seat) {
  // The seat is copied before the erase, which makes the iterator invalid.
  takenSeats.emplace_back(occupant, *seat);
  freeSeats.erase(seat);
  return takenSeats.back().second;
}

void SeatPool::ReleaseSeat(Thing occupant) {
  auto known = std::ranges::find(takenSeats, occupant, &std::pair<Thing, Thing>::first);
  if (known == takenSeats.end()) return;
  freeSeats.push_back(known->second);
  takenSeats.erase(known);
  // Those who are gone are dropped first, since the front of the queue is used below without a
  // check.
  std::erase_if(queue, [](const auto& one) { return !one; });
  if (queue.empty()) return;
  const engine::Ref<Character> next = queue.front();
  queue.pop_front();
  // The seat is sought before the event goes out, so a TakeSeat in answer to it returns the one
  // already noted.
  TakeSeat(next->Object());
  if (next->RoutineBehavior()) next->RoutineBehavior()->SendEvent("seat-ready");
}

}  // namespace Corvane
