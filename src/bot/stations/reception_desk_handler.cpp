/*
 * Takes a guest through the desk, one tap at a time. The states lead from a tap on the desk
 * through waiting for the servant to the choice of a suite, and back to the desk if the servant is
 * idle again before a choice came up. The guest's wish, set whenever the customer changes, steers
 * TryFindRoom, and its answer decides whether the desk can start, what blocks it and which suite
 * is tapped.
 */
#include "bot/stations/reception_desk_handler.h"

#include "bot/taps/click_helper.h"
#include "engine/base/ordered_map.h"
#include "engine/collision/collider.h"
#include "level/guests/guest_queue.h"
#include "level/hud/bonus.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/staff/selector.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

static bool IsVacant(const Suite& suite, bool clean) { return !suite.Owner() && suite.IsClean() == clean; }

bool ReceptionDeskHandler::CanChooseSuite() {
  return engine::AtWork<Suite>::First([](Suite& suite) {
    const Selector* selector = suite.Selector();
    return selector && selector->ActiveAndEnabled() && selector->IsSelectable();
  });
}

/// Whoever waits for too long pays little in any suite, but may still bring a key.
static bool IsWorthDreaming(const Order& order) {
  return order.GetSpeed() != Order::Speed::SLOW ||
         ObjectivesController::ScoreObjective->Type() == ObjectiveType::MatchKey;
}

void ReceptionDeskHandler::HandleCustomerUpdated() {
  // Cleared first, since a pooled handler still holds the last guest's wish. An empty key means no
  // wish from here on.
  suiteType = {};
  const Guest* guest = Customer();
  if (!guest || !guest->order || !IsWorthDreaming(*guest->order)) return;
  if (const auto* checkIn = dynamic_cast<const MoveInAsset*>(guest->order->asset))
    suiteType = checkIn->correctSuiteType;
}

// Once the desk chooses for somebody, that guest counts and not the first one in line.
bool ReceptionDeskHandler::IsCustomersTurn() const {
  const Guest* chosenFor = interactable->ChoosesFor();
  return Customer() && (chosenFor ? chosenFor : interactable->FirstServable()) == Customer();
}

bool ReceptionDeskHandler::MayPass() const {
  // Null for a guest whose turn it is, so a true result also promises a customer with a check-in.
  // HandleUpdate relies on that when it dereferences both.
  const MoveInOrder* stay = Customer() && !IsCustomersTurn() ? CheckInLine::CheckInOf(*Customer()) : nullptr;
  if (!stay) return false;
  const bool isAboutToLeave =
      stay->GetSpeed() == Order::Speed::SLOW && CheckInLine(interactable->Queue()).NextForSuite() == Customer();
  const bool isNextToThosePaying = interactable->CurrentGuestMoveOut() && (stay->HasDream() || isAboutToLeave);
  return interactable->Line().MayPass(*Customer()) ||
         ((isNextToThosePaying || IsToGoFirst()) && CheckInLine::RightSuite(*stay));
}

bool ReceptionDeskHandler::IsToGoFirst() const {
  const Guest* first = CheckInLine(interactable->Queue()).NextForSuite();
  const MoveInOrder *stay = CheckInLine::CheckInOf(*Customer()),
                    *before = first ? CheckInLine::CheckInOf(*first) : nullptr;
  const Suite* suite = stay ? CheckInLine::RightSuite(*stay) : nullptr;
  // Jumping ahead makes sense only if both would take the same suite, and a first guest with a
  // Bonus keeps the place. The customer must not be null here, which MayPass ensures by being
  // asked first.
  if (!suite || !before || !before->IsRight(*suite) || first->InChildren<Bonus>()) return false;
  if (Customer()->InChildren<Bonus>()) return before->GetSpeed() != Order::Speed::SLOW;
  return stay->HasDream() && stay->GetSpeed() > before->GetSpeed();
}

bool ReceptionDeskHandler::GetCanStart() {
  // A lesson may have come between the taps on the desk and on a suite.
  if (CanChooseSuite()) return IsCustomersTurn() || MayPass();
  // Being busy matters only after the check above: while a suite is to be chosen, the servant
  // stands at the desk anyway.
  if (!(IsCustomersTurn() || MayPass()) || ServantIsBusy()) return false;
  // A guest who moves out needs no room; for a check-in without a clean one, GetBlocker looks for
  // a dirty one.
  if (!interactable->CurrentGuestMoveOut() && !TryFindRoom(true)) return false;
  return StationCanStart();
}

HandlerPtr ReceptionDeskHandler::GetBlocker() {
  if (!IsCustomersTurn() || interactable->CurrentGuestMoveOut() || TryFindRoom(true)) return {};
  const Suite* dirty = TryFindRoom(false);
  ItemConsumer* cleaning = dirty ? dirty->CleanStation() : nullptr;
  return cleaning ? handlerCreator.Create(*cleaning) : HandlerPtr();
}

void ReceptionDeskHandler::Misread() {
  const Suite* other =
      engine::AtWork<Suite>::First([this](const Suite& one) { return one.IsFree() && one.type != suiteType; });
  // The new type lasts until the customer is set again. A guest without a wish has nothing to
  // misread.
  if (other && !suiteType.key.empty()) suiteType = other->type;
}

void ReceptionDeskHandler::HandleUpdate() {
  const bool moveOut = interactable->CurrentGuestMoveOut();
  switch (state) {
    case State::ClickSelf:
      // The order of these branches matters: those for a guest who may pass come first, as the
      // later ones assume that it may not.
      if (MayPass() && CanChooseSuite()) {
        Tap();
        state = State::ClickNearestRoom;
      } else if (MayPass() && IsToGoFirst()) {
        ClickHelper::ClickSceneObject(*interactable->Queue()->GetSeat(Customer()->Object()));
        state = State::WaitClicked;
      } else if (MayPass()) {
        // The room says who is meant.
        const auto* stay = CheckInLine::CheckInOf(*Customer());
        ClickHelper::ClickSceneObject(CheckInLine::RightSuite(*stay)->Object());
        state = State::Done;
      } else if (CanChooseSuite() && !IsCustomersTurn()) {
        // The choice is for another guest, so NextTap gives the desk itself, and one tap ends it.
        Tap();
        state = State::Done;
      } else if (ServantIsBusy()) {
        if (CanChooseSuite()) state = State::ClickNearestRoom;
      } else if (moveOut || (IsCustomersTurn() && TryFindRoom(true))) {
        Tap();
        state = State::WaitClicked;
      } else {
        state = State::Done;
      }
      break;
    case State::WaitClicked:
      // An idle servant ends a move-out, but sends a check-in back to the first state for another
      // try.
      if (!ServantIsBusy())
        state = moveOut ? State::Done : State::ClickSelf;
      else if (CanChooseSuite())
        state = State::ClickNearestRoom;
      break;
    case State::ClickNearestRoom:
      // No tap yet; the state stays, and the next call asks again.
      if (interactable->Offer().IsQuestionNew()) break;
      if (CanChooseSuite() && IsCustomersTurn()) TapRoom();
      // It has thought it over before.
      if (!interactable->Offer().IsAsking()) state = State::Done;
      break;
    case State::Done:
      break;
  }
}

engine::SceneObject* ReceptionDeskHandler::NextTap() const {
  if (!CanChooseSuite() || !(IsCustomersTurn() || MayPass())) return InteractableHandler::NextTap();
  // Whoever was tapped keeps the turn until another guest is. Where the line stands before a room, taps are the room's.
  if (!IsCustomersTurn()) {
    // A seat without a collider cannot take the tap, so the suite below is used instead.
    const auto seat = interactable->Queue()->GetSeat(Customer()->Object());
    if (seat && seat->Get<engine::Collider>()) return seat.Get();
  }
  const Suite* room = TryFindRoom(true);
  return room ? &room->Object() : nullptr;
}

// The hostess waits at the desk until a suite is chosen, so that any will do in the end.
void ReceptionDeskHandler::TapRoom() const {
  const Suite* room = TryFindRoom(true);
  // TryFindRoom may hold out for a better suite; the fallback keeps the servant from standing
  // there for good.
  if (!room) room = MostCommonSuite(true);
  if (room) ClickHelper::ClickSceneObject(room->Object());
}

bool ReceptionDeskHandler::CorrectTypeIsWorthWaiting() const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // With gold at 90 of 100 and NoExpired active, the gold half is false, and only a missing key
  // score still makes waiting worthwhile.
  const bool strict = ObjectivesController::NoBanished->IsActive() || ObjectivesController::NoExpired->IsActive();
  const bool wanted =
      (score.GoldScore() < score.GoldGoal() && !strict) || score.MatchKeysScore() < score.MatchKeyGoal();
  const Guest* guest = Customer();
  return wanted && !suiteType.key.empty() && guest && guest->order && IsWorthDreaming(*guest->order);
}

Suite* ReceptionDeskHandler::TryFindRoom(bool clean) const {
  const auto isCorrect = [this](const Suite& suite) { return !suiteType.key.empty() && suite.type == suiteType; };
  if (Suite* loved = engine::AtWork<Suite>::First([&](Suite& one) { return isCorrect(one) && IsVacant(one, clean); }))
    return loved;
  // The suite may be taken or in the other state of cleanliness. If the loved one is vacant but
  // dirty, asking for a clean one gives null, asking for a dirty one finds it, and GetBlocker has
  // it cleaned.
  if (CorrectTypeIsWorthWaiting() && engine::AtWork<Suite>::First(isCorrect)) return nullptr;
  return MostCommonSuite(clean);
}

Suite* ReceptionDeskHandler::MostCommonSuite(bool clean) {
  engine::OrderedMap<std::string, int> counts;
  Suite* best = nullptr;
  for (Suite* suite : engine::AtWork<Suite>::All()) {
    if (!IsVacant(*suite, clean)) continue;
    const int count = ++counts[suite->type.key];
    // Counted in one pass. For vacant suites of types A, B, B, A the second B takes the lead with
    // 2 against 1, and the last A only draws level, so B stays. With none vacant the result is
    // null.
    if (!best || (!(best->type == suite->type) && counts[best->type.key] < count)) best = suite;
  }
  return best;
}

}  // namespace Corvane
