/*
 * Runs a line of guests in which the order of service and the order of standing are kept apart:
 * `queue` tells who is served next, `places` who stands where, and `hardQueue` who still waits
 * outside. A guest asks at the door with EnqueueHard, joins with Enqueue and goes with Release,
 * which calls in others from outside. Passing somebody reorders `queue` and leaves `places` as it
 * is. GetSeat works out the seat from these lists and the party each time it is asked. Joining,
 * passing and going end in UpdateOrderLocks, which decides whose order can be served.
 */
#include "level/guests/guest_queue.h"

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/in_a_hurry.h"
#include "level/interactables/interactable.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/seat_pool.h"
#include "level/rooms/suite.h"

namespace Corvane {

void GuestQueue::Describe(engine::Type<GuestQueue>& type) {
  type.Base<CharacterQueueBase<Guest>>()
      .Field("ReadyOnFirstServed", &GuestQueue::ReadyOnFirstServed)
      .Field("IgnoreReset", &GuestQueue::IgnoreReset)
      .Field("LeavingFirst", &GuestQueue::LeavingFirst)
      .Field("leavingSeats", &GuestQueue::leavingSeats)
      .Field("doorSeats", &GuestQueue::doorSeats)
      .Field("party", &GuestQueue::party)
      .Field("Together", &GuestQueue::Together)
      .Call("EnqueueHard", &GuestQueue::EnqueueHard)
      .Call("ChatWithWhoIsAhead", &GuestQueue::ChatWithWhoIsAhead)
      .Call("ForceReset", &GuestQueue::ForceReset);
}

/// Whoever has less to wait for passes the others: first those who leave, then those who are late.
static int Urgency(const Guest& guest) {
  if (guest.HasMovedIn()) return 2;
  return guest.InChildren<InAHurry>() ? 1 : 0;
}

void GuestQueue::OnStart() {
  EventManager::Subscribe(this, &GuestQueue::OnLevelReset);
  EventManager::Subscribe(this, &GuestQueue::OnWon);
}

void GuestQueue::OnWon(const Level_Won&) {
  if (!party) return;
  // So nobody comes to stand before them.
  for (const Suite* suite : engine::AtWork<Suite>::All())
    if (const Guest* guest = suite->Owner()) party->KeepSeatAt(guest->Object(), suite->GuestPoint());
  // Those who leave are skipped and keep their places. For the others GetSeat now answers with the
  // party's seat, because it asks the party before it looks at `places`.
  for (const Place& one : places) {
    if (!one.guest || one.isLeaving) continue;
    if (one.guest->IsServable()) {
      party->TakeSeat(one.guest->Object());
    } else {  // The wishes of those in line would hide whoever comes to stand right behind them.
      party->TakeLastSeat(one.guest->Object());
      Tell(one.guest, "queue-updated");
    }
  }
}

bool GuestQueue::EnqueueHard(Thing person) {
  const Who guest = Find(person);
  if (!guest) return false;
  if (engine::BehaviorTree* routine = guest->RoutineBehavior()) {
    routine->Variables().Set("queueRoom", Thing(RoomGo()));
    routine->Variables().Set("queueRoomSecondDoor", roomSecondDoor);
  }
  ForgetTheLost();
  // Those outside count as if they were ahead, so a newcomer can't overtake them. With 4 seats, 3
  // taken and 1 guest outside, 3 + 1 is not below 4 and the newcomer waits, though one seat is
  // free.
  const bool goesIn = SeatsTaken() + hardQueue.size() < seats.size() || (LeavingFirst && guest->HasMovedIn());
  if (goesIn)
    Tell(guest, "hardQueue-ready");
  else
    hardQueue.push_back(guest);
  return goesIn;
}

bool GuestQueue::Enqueue(Thing person) {
  const Who guest = Find(person);
  if (!guest) return false;
  LeaveDoor(guest);
  // Must be asked before the base class takes the guest in. A repeated call for the same guest
  // then gives no second place and adds no second listener.
  const bool isNew = std::ranges::find(queue, guest) == queue.end();
  CharacterQueueBase::Enqueue(person);
  if (isNew) TakePlace(guest);
  if (isNew) guest->OnOrderUpdate.Add(this, &GuestQueue::UpdateOrderLocks);
  if (isNew && LeavingFirst && Urgency(*guest) > 0) LetPass(guest);
  auto* desk = Get<ReceptionDesk>();
  // Perhaps while it still waited at the door.
  if (isNew && desk && desk->WasTapped(*guest)) desk->BringsForward(*guest);
  UpdateOrderLocks(nullptr);
  return queue.size() <= seats.size();
}

// The guest must already be in `queue`, which also keeps the skip of one within its bounds. The
// skip protects whoever is being served. With urgencies 0, 2, 1, 0 and a newcomer of 1 at the end,
// the newcomer goes before the fourth guest, the first one behind the desk's guest who is less
// urgent.
void GuestQueue::LetPass(const Who& urgent) {
  const auto* desk = Get<Interactable>();
  const bool isServing = desk && desk->isQueued && Suite::HasSuites();
  const auto place = std::find_if(queue.begin() + isServing, queue.end(),
                                  [&](const Who& one) { return one && Urgency(*one) < Urgency(*urgent); });
  if (place != queue.end()) LetPass(urgent, *place);
}

// `before` is a copy on purpose: the other LetPass hands over an element of `queue`, and after the
// rotation that slot holds somebody else.
void GuestQueue::LetPass(const Who& guest, Who before) {
  const auto place = std::ranges::find(queue, before), from = std::ranges::find(queue, guest);
  // Also ends here when `before` isn't in the line, since its place is then the end.
  if (place >= from) return;
  const bool isFirst = place == queue.begin();
  // Moves one guest forward and shifts those between back by one: with A B C D, letting D go
  // before B gives A D B C. The partition after it brings those who leave to the front of the
  // rest, without changing the order within either group.
  std::rotate(place, from, from + 1);
  if (LeavingFirst)
    std::stable_partition(place + 1, queue.end(), [](const Who& one) { return one && one->HasMovedIn(); });
  if (isFirst) MakeCurrent(guest);
  if (guest->HasMovedIn()) SendToAll("queue-updated");
  if (!guest->HasMovedIn()) Tell(before, "let-pass");
  UpdateOrderLocks(nullptr);
}

// CallIn has to come after the base class has let the guest go, because it counts the free seats
// from `queue`.
void GuestQueue::Release(Thing person) {
  const Who guest = Find(person);
  LeaveDoor(guest);
  LeavePlace(guest);
  CharacterQueueBase::Release(person);
  if (guest) guest->OnOrderUpdate.Remove(this, &GuestQueue::UpdateOrderLocks);
  if (UseHardQueue) CallIn();
  UpdateOrderLocks(nullptr);
}

GuestQueue::Thing GuestQueue::GetSeat(Thing occupant) const {
  const auto outside = std::ranges::find(hardQueue, Find(occupant));
  if (outside != hardQueue.end()) {
    if (doorSeats.empty()) return occupant;
    // When there are more guests than door seats, the rest share the last one: with 2 door seats,
    // the fourth guest outside has index 3 and gets seat 1.
    return doorSeats[std::min(size_t(outside - hardQueue.begin()), doorSeats.size() - 1)];
  }
  if (party && party->HasSeat(occupant)) return party->TakeSeat(occupant);
  const auto found = std::ranges::find(places, Find(occupant), &Place::guest);
  if (found == places.end()) return CharacterQueueBase::GetSeat(occupant);
  const bool isLeaving = found->isLeaving;
  // The index counts only guests of the same kind further ahead. Without seats of their own, those
  // who leave take the first ordinary seats and the others are moved behind them. If leaving and
  // staying guests alternate over four places, the second who stays has 1 of its kind ahead plus 2
  // who leave, and so gets seat 3.
  auto place = std::count_if(places.begin(), found, [&](const Place& one) { return one.isLeaving == isLeaving; });
  if (isLeaving && !leavingSeats.empty()) return leavingSeats[std::min(size_t(place), leavingSeats.size() - 1)];
  if (!isLeaving && leavingSeats.empty()) place += std::ranges::count_if(places, &Place::isLeaving);
  return GetSeatAt(int(place));
}

// Goes by `places`, so it finds whoever is seen standing ahead, even if another is served sooner.
// `chatUntil` belongs to the whole line: a chat begun at 10 keeps everybody from starting another
// until 13.2.
GuestQueue::Thing GuestQueue::ChatWithWhoIsAhead(Thing person) {
  constexpr double chat = 3.2;
  const double now = engine::Clock::Get().Time();
  const auto place = std::ranges::find(places, Find(person), &Place::guest);
  if (now < chatUntil || place == places.end() || place == places.begin()) return nullptr;
  const Who ahead = place[-1].guest;
  const bool isServed = ahead && ahead->animator && ahead->animator->GetBool("Talk");
  if (isServed || !ahead || !ahead->IsServable() || ahead->HasMovedIn()) return nullptr;
  chatUntil = now + chat;
  return &ahead->Object();
}

void GuestQueue::TakePlace(const Who& guest) {
  // Once the goal is reached nobody lines up where others dance.
  if (party && LevelController::IsPayDoubled() && party->HasFreeSeats())
    return void(party->TakeLastSeat(guest->Object()));
  const bool isLeaving = LeavingFirst && (guest->HasMovedIn() || LevelController::LastOrdersLeft() > 0);
  // A gap is filled only by a guest of the same kind, as GetSeat counts the two kinds separately.
  const auto free =
      std::ranges::find_if(places, [&](const Place& one) { return !one.guest && one.isLeaving == isLeaving; });
  if (free != places.end())
    free->guest = guest;
  else
    places.push_back({guest, isLeaving});
  if (isLeaving && !leavingSeats.empty()) SortThoseOnTheWay();
}

// Needs at least one of `leavingSeats`, which the caller checks. Those who can be served already
// keep their places; only the slots of those still walking are dealt anew, nearest first. If
// walkers at distances 9 and 4 hold slots 1 and 3, the nearer one gets slot 1. Only guests whose
// slot changed are told.
void GuestQueue::SortThoseOnTheWay() {
  std::vector<Place*> ahead;
  std::vector<Who> walking;
  for (Place& one : places) {
    if (!one.isLeaving || !one.guest || one.guest->IsServable()) continue;
    ahead.push_back(&one);
    walking.push_back(one.guest);
  }
  std::ranges::stable_sort(walking, {}, [this](const Who& one) {
    return (one->Object().Position() - leavingSeats.front()->Position()).Length();
  });
  for (size_t i = 0; i < walking.size(); ++i)
    if (std::exchange(ahead[i]->guest, walking[i]) != walking[i]) Tell(walking[i], "queue-updated");
}

void GuestQueue::LeavePlace(const Who& guest) {
  auto free = std::ranges::find(places, guest, &Place::guest);
  if (free != places.end()) free->guest = nullptr;
  // During double pay nobody moves up, and so away from under a finger.
  if (LevelController::LastOrdersLeft() > 0) return;
  // Of those who pay only who still walks there does, or one would not see who of them goes.
  const auto pays = [this](const Place& one) { return one.guest && one.isLeaving && !leavingSeats.empty(); };
  // The gap travels back through those who still walk and steps over those who can be served. If B
  // goes from A B C D E, where C and E walk and D is servable, C takes B's place, E takes C's, D
  // stays, and the gap ends up last.
  for (auto next = free; next != places.end() && free->isLeaving; ++next) {
    if (!pays(*next) || next->guest->IsServable()) continue;
    std::swap(free->guest, next->guest);
    free = next;
  }
  const bool somebodyPays = std::ranges::any_of(places, pays);
  // GetSeat counts places, so erasing one moves everybody behind it. Gaps among those who leave
  // therefore stay while one of them still has a place at `leavingSeats`; other gaps are closed at
  // once.
  std::erase_if(places, [&](const Place& one) { return !one.guest && !(one.isLeaving && somebodyPays); });
}

void GuestQueue::LeaveDoor(const Who& guest) {
  if (std::erase(hardQueue, guest) == 0) return;
  // Goes through a copy, so the loop holds even if a guest who is told changes `hardQueue`.
  for (const Who& one : std::vector<Who>(hardQueue)) Tell(one, "hardQueue-updated");
}

size_t GuestQueue::SeatsTaken() const {
  const auto isInLine = [this](const Who& one) { return one && (leavingSeats.empty() || !one->HasMovedIn()); };
  return size_t(std::ranges::count_if(queue, isInLine));
}

// With 4 seats, 2 of them taken and 3 guests outside, the first two are told and the third is not.
// Being told removes nobody from `hardQueue`; Enqueue or Release does that, so a guest may be told
// more than once.
void GuestQueue::CallIn() {
  std::erase_if(hardQueue, [](const Who& one) { return !one; });
  size_t taken = SeatsTaken();
  for (const Who& guest : std::vector<Who>(hardQueue))
    if (taken++ < seats.size()) Tell(guest, "hardQueue-ready");
}

void GuestQueue::UpdateOrderLocks(const std::shared_ptr<Order>& changed) {
  using State = Order::State;
  // Orders that can't be served yet are unlocked but don't use up the turn. For non-servable,
  // servable, servable the first two are unlocked and the third is locked. With `Together` all
  // open orders are unlocked.
  bool isFirst = true;
  for (const Who& guest : std::vector<Who>(queue)) {
    const std::shared_ptr<Order> order = guest ? guest->order : nullptr;
    if (!order || (order->GetState() != State::NON_SERVABLE && order->GetState() != State::SERVABLE)) continue;
    order->SetLocked(!isFirst);
    isFirst = isFirst && (Together || order->GetState() != State::SERVABLE);
  }

  // Only an ended order of the current guest passes the turn on. Calls made after a change of the
  // line give null and stop here.
  if (!changed || !ReadyOnFirstServed || !current || !(changed->guest == current)) return;
  if (changed->GetState() != State::EXPIRED && changed->GetState() != State::COMPLETE) return;
  const auto served = std::ranges::find(queue, current);
  if (served != queue.end() && served + 1 != queue.end()) current = served[1];
  Tell(current, "queue-ready");
}

void GuestQueue::Reset() {
  if (!IgnoreReset) ForceReset();
}

void GuestQueue::ForceReset() {
  // Has to happen while `queue` still names the guests, or their orders would go on calling this
  // line.
  for (const Who& guest : queue)
    if (guest) guest->OnOrderUpdate.Remove(this, &GuestQueue::UpdateOrderLocks);
  hardQueue.clear();
  places.clear();
  CharacterQueueBase::Reset();
}

}  // namespace Corvane
