#include "level/rooms/check_in_line.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest_queue.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

const MoveInOrder* CheckInLine::CheckInOf(const Guest& guest) { return guest.IsServable() ? WishOf(guest) : nullptr; }

const MoveInOrder* CheckInLine::WishOf(const Guest& guest) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(guest.order.get());
  return stay && !stay->IsMoveOut() && !stay->IsOver() ? stay : nullptr;
}

bool CheckInLine::IsStillToPay(const Guest& guest) {
  const Order* order = guest.HasMovedIn() ? guest.order.get() : nullptr;
  return order && (order->GetState() == Order::State::NON_SERVABLE || order->GetState() == Order::State::SERVABLE);
}

Suite* CheckInLine::RightSuite(const MoveInOrder& stay) {
  Suite* right = engine::AtWork<Suite>::First([&](const Suite& one) { return one.IsFree() && stay.IsRight(one); });
  if (right) return right;
  return engine::AtWork<Suite>::First([&](const Suite& one) { return one.IsFree() && stay.IsGoodEnough(one); });
}

bool CheckInLine::CouldBeServed(const Guest& guest) {
  const MoveInOrder* stay = CheckInOf(guest);
  return guest.IsReady() && (!stay || RightSuite(*stay) || LevelController::LastOrdersLeft() > 0);
}

Guest* CheckInLine::FirstServable(const Guest* except) const {
  if (!queue) return nullptr;
  const auto isThere = [=](const Guest& guest) { return &guest != except && guest.IsServable(); };
  Guest* payer = queue->FindFirst([&](const Guest& guest) { return isThere(guest) && guest.HasMovedIn(); });
  return payer ? payer : queue->FindFirst(isThere);
}

Guest* CheckInLine::NextForSuite(size_t before) const {
  if (chosenFor || !queue) return chosenFor;
  return queue->FindFirst([&](const Guest& guest) { return CheckInOf(guest) && before-- == 0; });
}

bool CheckInLine::MayPass(const Guest& guest) const {
  const Guest* first = NextForSuite(0);
  const MoveInOrder *stay = CheckInOf(guest), *before = first ? CheckInOf(*first) : nullptr;
  const Suite *suite = stay ? RightSuite(*stay) : nullptr, *other = before ? RightSuite(*before) : nullptr;
  return before && suite && (!other || (before->WouldSigh(*other) && !stay->WouldSigh(*suite)));
}

Guest* CheckInLine::FirstToPass() const {
  if (!queue) return nullptr;
  return queue->FindFirst([this](const Guest& guest) { return MayPass(guest); });
}

Guest* CheckInLine::DreamerOf(const Suite& suite) const {
  if (!queue || !suite.IsFree()) return nullptr;
  if (Guest* dreamer = WhoWouldLove(suite)) return dreamer;
  const auto wouldGo = [&](const Guest& guest) { return CheckInOf(guest) && CheckInOf(guest)->IsRight(suite); };
  Guest* next = queue->FindFirst([&](const Guest& one) { return wouldGo(one) && !Suite::FindKeptFor(one); });
  return next ? next : queue->FindFirst(wouldGo);
}

Guest* CheckInLine::WhoCouldWaitFor(const Suite& suite) const {
  if (!queue) return nullptr;
  if (Guest* dreamer = WhoWouldLove(suite)) return dreamer;
  return queue->FindFirst([&](const Guest& guest) {
    const MoveInOrder* stay = WishOf(guest);
    return stay && stay->IsRight(suite) && !Suite::FindKeptFor(guest);
  });
}

Guest* CheckInLine::WhoWouldLove(const Suite& suite) const {
  return queue->FindFirst([&](const Guest& guest) {
    const MoveInOrder* stay = CheckInOf(guest);
    return stay && stay->DreamsOf(suite) && !Suite::FindKeptFor(guest);
  });
}

}  // namespace Corvane
