/*
 * Answers who is next at a desk and who gets which suite, by searching the queue and the suites at
 * work anew for each question. CheckInOf and WishOf settle who waits for a suite, and the other
 * methods build on them, on RightSuite and on what Booking has kept. Nothing found is stored, so
 * an answer holds only until the line or a suite changes.
 */
#include "level/rooms/check_in_line.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest_queue.h"
#include "level/hud/misses_widget.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

MoveInOrder* CheckInLine::CheckInOf(const Guest& guest) { return guest.IsServable() ? WishOf(guest) : nullptr; }

// A guest without an order has no wish either, because a dynamic_cast of null gives null.
MoveInOrder* CheckInLine::WishOf(const Guest& guest) {
  auto* stay = dynamic_cast<MoveInOrder*>(guest.order.get());
  return stay && !stay->IsMoveOut() && !stay->IsOver() ? stay : nullptr;
}

bool CheckInLine::IsStillToPay(const Guest& guest) {
  const Order* order = guest.HasMovedIn() ? guest.order.get() : nullptr;
  return order && (order->GetState() == Order::State::NON_SERVABLE || order->GetState() == Order::State::SERVABLE);
}

// All suites are searched for a right one before any is taken that is just good enough, so the
// order of the suites cannot hide a better match.
Suite* CheckInLine::RightSuite(const MoveInOrder& stay) {
  Suite* right = engine::AtWork<Suite>::First([&](const Suite& one) { return one.IsFree() && stay.IsRight(one); });
  if (right) return right;
  return engine::AtWork<Suite>::First([&](const Suite& one) { return one.IsFree() && stay.IsGoodEnough(one); });
}

bool CheckInLine::CouldBeServed(const Guest& guest) {
  const MoveInOrder* stay = CheckInOf(guest);
  return guest.IsReady() && (!stay || RightSuite(*stay) || LevelController::LastOrdersLeft() > 0);
}

Guest* CheckInLine::FirstPayer() const {
  if (!queue) return nullptr;
  return queue->FindFirst([](const Guest& guest) { return guest.IsServable() && guest.HasMovedIn(); });
}

Guest* CheckInLine::NextToPay() const {
  Guest* there = FirstPayer();
  return there || !queue ? there : queue->FindFirst(&IsStillToPay);
}

Guest* CheckInLine::FirstServable() const {
  Guest* payer = FirstPayer();
  return payer || !queue ? payer : queue->FindFirst(&Guest::IsServable);
}

// An open choice wins, whatever before says. Otherwise before counts down at those who check in,
// and at nobody else: with 2 it goes 2, 1, 0, and the third one is returned.
Guest* CheckInLine::NextForSuite(size_t before) const {
  if (chosenFor || !queue) return chosenFor;
  return queue->FindFirst([&](const Guest& guest) { return CheckInOf(guest) && before-- == 0; });
}

// The tapped guest is only compared by address with those in the queue, so the pointer may outlast
// their stay in line.
Guest* CheckInLine::Picked() const {
  if (!queue || !tapped) return nullptr;
  return queue->FindFirst([this](const Guest& guest) { return &guest == tapped && WishOf(guest); });
}

Guest* CheckInLine::PickedFor(const Suite& suite) const {
  Guest* picked = Picked();
  return picked && (!MissesWidget::AreCounted() || WishOf(*picked)->IsRight(suite)) ? picked : nullptr;
}

// For whoever is first the answer is false: both suites are then the same, and nobody would sigh
// and not sigh over one.
bool CheckInLine::MayPass(const Guest& guest) const {
  const Guest* first = NextForSuite();
  const MoveInOrder *stay = CheckInOf(guest), *before = first ? CheckInOf(*first) : nullptr;
  const Suite *suite = stay ? RightSuite(*stay) : nullptr, *other = before ? RightSuite(*before) : nullptr;
  return before && suite && (!other || (before->WouldSigh(*other) && !stay->WouldSigh(*suite)));
}

Guest* CheckInLine::FirstToPass() const {
  if (!queue) return nullptr;
  // Whoever was promised a suite goes by themselves.
  return queue->FindFirst([this](const Guest& guest) { return MayPass(guest) && !guest.HasPromise(); });
}

// The next one must have an open check-in, also when it was passed in as chosenFor, as its order
// is dereferenced. The result may be that same guest, so callers have to compare.
Guest* CheckInLine::WhoGoesBeforeNext() const {
  const Guest* next = NextForSuite();
  if (!next || next == tapped) return nullptr;
  if (Guest* other = FirstToPass()) return other;
  const MoveInOrder& stay = *CheckInOf(*next);
  const Suite* suite = stay.HasDream() ? RightSuite(stay) : nullptr;
  return suite ? DreamerOf(*suite) : nullptr;
}

// Null when the suite goes to the picked guest, so callers ask PickedFor() first.
Guest* CheckInLine::DreamerOf(const Suite& suite) const {
  if (!queue || !suite.IsFree() || PickedFor(suite)) return nullptr;
  if (Guest* dreamer = WhoWouldLove(suite)) return dreamer;
  const auto wouldGo = [&](const Guest& guest) { return CheckInOf(guest) && CheckInOf(guest)->IsRight(suite); };
  Guest* next = queue->FindFirst([&](const Guest& one) { return wouldGo(one) && !Booking::SuiteOf(one); });
  return next ? next : queue->FindFirst(wouldGo);
}

bool CheckInLine::IsNearlyThere(const Guest& guest) const {
  constexpr float aStep = 130;
  const engine::Ref<engine::SceneObject> seat = queue->GetSeat(guest.Object());
  return seat && (seat->Position() - guest.Object().Position()).Length() < aStep;
}

// Say a dreamer at the desk has nothing kept, and the first one is still on the way: 200 from the
// seat, the dreamer gets the suite, but at 100, which is less than aStep, the first one does.
Guest* CheckInLine::NextFor(const Suite& suite) const {
  if (!suite.IsFree()) return nullptr;
  if (Guest* picked = PickedFor(suite)) return picked;
  Guest *dreamer = DreamerOf(suite), *first = WhoCouldWaitFor(suite);
  // Whoever was promised another one leaves it to somebody who has just come in, and nobody loses their turn because
  // they are just stepping forward.
  const bool goesFirst = first && (!dreamer || Booking::SuiteOf(*dreamer) || IsNearlyThere(*first));
  return goesFirst ? first : dreamer;
}

Guest* CheckInLine::WhoCouldWaitFor(const Suite& suite) const {
  if (!queue) return nullptr;
  if (Guest* dreamer = WhoWouldLove(suite)) return dreamer;
  return queue->FindFirst([&](const Guest& guest) {
    const MoveInOrder* stay = WishOf(guest);
    return stay && stay->IsRight(suite) && !Booking::SuiteOf(guest);
  });
}

Guest* CheckInLine::PickedToWaitFor(const Suite& suite) const {
  Guest* picked = PickedFor(suite);
  if (!picked || Booking::SuiteOf(*picked)) return nullptr;
  // Whoever brings something there gives no dream away.
  return WishOf(*picked)->IsRight(suite) || !suite.NeedsTap() ? picked : nullptr;
}

// Whoever has a dream is not turned away here, even if another suite is free.
Guest* CheckInLine::WhoIsToWaitFor(const Suite& suite) const {
  if (Guest* picked = PickedToWaitFor(suite)) return picked;
  Guest* next = WhoCouldWaitFor(suite);
  // Somebody has just got it, and another one would do.
  return !suite.IsGuestThere() && next && !WishOf(*next)->HasDream() && RightSuite(*WishOf(*next)) ? nullptr : next;
}

// The queue must not be null: DreamerOf and WhoCouldWaitFor return before this without one.
Guest* CheckInLine::WhoWouldLove(const Suite& suite) const {
  return queue->FindFirst([&](const Guest& guest) {
    const MoveInOrder* stay = CheckInOf(guest);
    return stay && stay->IsKnown() && stay->DreamsOf(suite) && !Booking::SuiteOf(guest);
  });
}

}  // namespace Corvane
