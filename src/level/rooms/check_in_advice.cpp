/*
 * Helps the player at check-in with words, a pointing finger and nodding suites. Some methods
 * answer a guest who finds no dream suite, others speak up when the player hesitates or could keep
 * a taken suite for somebody. AskToKeep starts such a request and remembers suite and asker; Watch
 * then follows it, adds the finger once the words are seen, and calls End when the reason is gone.
 * What the desk's line says about who may pass or wait decides most of this.
 */
#include "level/rooms/check_in_advice.h"

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_controller.h"
#include "level/guests/guest_queue.h"
#include "level/hud/misses_widget.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/desk_talk.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant.h"

namespace Corvane {

static constexpr const char *othersMayPass = "Guests/OthersMayPass", *whoGets = "Guests/WhoGets/",
                            *booking = "Tutorials/Booking";

void CheckInAdvice::Describe(engine::Type<CheckInAdvice>& type) {
  type.Call("HelpWhoHesitates", &CheckInAdvice::HelpWhoHesitates)
      .Call("AskToKeep", &CheckInAdvice::AskToKeep)
      .Call("ShowFreeDream", &CheckInAdvice::ShowFreeDream)
      .Call("WhoGivesWayTo", &CheckInAdvice::WhoGivesWayTo)
      .Call("HasSuiteForNext", &CheckInAdvice::HasSuiteForNext)
      .Call("ShowChoice", &CheckInAdvice::ShowChoice);
}

void CheckInAdvice::End() {
  talk.Hush({othersMayPass, whoGets, booking});
  // The pointer is emptied along with hiding the finger, as Watch puts up a new one only while
  // there is none.
  if (finger) std::exchange(finger, nullptr)->SetActive(false);
  toKeep = nullptr;
}

/// Its guest waits for something.
static bool IsTakenForLong(const Suite& suite) {
  // False for an empty suite too, which therefore counts as soon free below.
  return suite.HasWish() || (suite.Owner() && suite.Owner()->IsServable());
}

/// Before somebody has read anything, unless its guest has just got it.
static bool IsAnySoonFree() {
  constexpr double aMoment = 3.5;
  // A guest who moved in at 40 and wants nothing makes the suite count as soon free after 43.5;
  // until then a wish may still come.
  return engine::AtWork<Suite>::First(
      [](const Suite& one) { return !IsTakenForLong(one) && engine::Clock::Get().Time() > one.takenAt + aMoment; });
}

void CheckInAdvice::Watch() {
  if (!toKeep) return;
  // The words may have waited for room.
  if (!talk.IsHeard() || WhoAsksFor(*toKeep) != asker || (!talk.IsSeen() && IsAnySoonFree())) return End();
  if (!finger && talk.IsSeen()) finger = HintController::AskForTap(toKeep->booking.CardPlace());
}

/// Dream rooms count, and none that the guest dreams of is free.
static bool LacksDream(const MoveInOrder& stay) { return MissesWidget::AreCounted() && !CheckInLine::RightSuite(stay); }

/// One that the guest dreams of, but somebody else was promised; or null.
static Suite* DreamOfOthers(const MoveInOrder& stay) {
  return engine::AtWork<Suite>::First([&](const Suite& one) {
    return stay.IsRight(one) && one.Owner() && one.KeptFor() && one.KeptFor() != stay.guest.Get();
  });
}

void CheckInAdvice::ShowSuitesToKeep(const MoveInOrder& stay) {
  HintController::Show("no-rooms", nullptr);
  EventManager::Fire(CustomEvent{"no-suite-free"});
  // Taken suites that are not promised to this guest are offered; the others that suit them just
  // nod.
  for (Suite* one : engine::AtWork<Suite>::All())
    if (stay.IsRight(*one)) one->Owner() && one->KeptFor() != stay.guest.Get() ? one->Offer() : one->Nod();
}

Guest* CheckInAdvice::WhoGivesWayTo(engine::Ref<Guest> guest) const {
  // Somebody who has a promise needs nobody to give way.
  const MoveInOrder* stay = guest && !guest->HasPromise() ? CheckInLine::CheckInOf(*guest) : nullptr;
  if (!stay || !LacksDream(*stay) || desk.Line().Picked() == guest.Get()) return nullptr;
  const Suite* suite = DreamOfOthers(*stay);
  // Who could go there at once would do so, whatever they say.
  return suite && IsTakenForLong(*suite) ? suite->KeptFor() : nullptr;
}

// Tries the most useful help first: a suite promised to somebody else, then another guest who may
// pass, and last the advice to wait, with nods from the suites that are worth it.
void CheckInAdvice::HelpWhoseDreamIsTaken(const MoveInOrder& stay) {
  if (!LacksDream(stay)) return;
  if (Suite* promised = DreamOfOthers(stay)) {
    promised->Offer();
    finger = HintController::AskForTap(promised->booking.CardPlace());
    return;
  }
  if (PointOutWhoMayPass()) return;
  talk.Say("Guests/WorthWaiting", *stay.guest, false);
  for (Suite* one : engine::AtWork<Suite>::All())
    if (stay.IsRight(*one)) one->Nod();
}

bool CheckInAdvice::PointOutWhoMayPass() {
  const Guest* other = desk.Line().FirstToPass();
  if (!other) return false;
  finger = HintController::AskForTap(other->Object());
  talk.Say(othersMayPass, *other);
  return true;
}

bool CheckInAdvice::HelpWhoHesitates() {
  constexpr double hesitation = 4;
  const Guest* other = desk.Line().FirstToPass();
  const double now = engine::Clock::Get().Time();
  // The wait starts over when another guest becomes the first to pass, and while something is
  // being said. If that last happened at 10, the finger comes at 14, and its own words then start
  // the wait again.
  if (std::exchange(passer, other) != other || talk.IsHeard()) passerSince = now;
  return other && now >= passerSince + hesitation && PointOutWhoMayPass();
}

const Guest* CheckInAdvice::WhoAsksFor(const Suite& taken) const {
  // Asks for a suite whose owner has arrived and which is promised to nobody, so a guest still on
  // the way there is not followed by a request.
  const Guest* guest = taken.isReached && !taken.KeptFor() ? desk.Line().WhoIsToWaitFor(taken) : nullptr;
  const MoveInOrder* stay = guest ? CheckInLine::CheckInOf(*guest) : nullptr;
  // Nobody asks to wait while a suite that is right for them can be had.
  return stay && stay->IsRight(taken) && !CheckInLine::RightSuite(*stay) ? guest : nullptr;
}

bool CheckInAdvice::AskToKeep() {
  // The first call that finds a suite speaks but returns false; later ones return true once the
  // words are seen. A caller has to ask repeatedly.
  if (toKeep) return talk.IsSeen();
  if (IsAnySoonFree()) return false;
  toKeep = engine::AtWork<Suite>::First([&](const Suite& one) { return IsTakenForLong(one) && WhoAsksFor(one); });
  if (!toKeep) return false;
  // Kept for Watch, which ends the request as soon as somebody else, or nobody, would ask for this
  // suite.
  asker = WhoAsksFor(*toKeep);
  talk.Say(booking, *asker);
  return false;
}

bool CheckInAdvice::ShowFreeDream(engine::Ref<Guest> guest) const {
  // Shines only for the guest who may pass first, and not while the desk is queued.
  if (desk.isQueued || !guest || desk.Line().FirstToPass() != guest.Get()) return false;
  CheckInLine::RightSuite(*CheckInLine::CheckInOf(*guest))->Shine();
  return true;
}

bool CheckInAdvice::HasSuiteForNext() const {
  return engine::AtWork<Suite>::First([this](const Suite& one) {
    // A free suite goes to the next guest for it, a taken one to whoever is to wait for it. Either
    // must stand there already, and the suite must be promised to nobody.
    const Guest* next = one.IsFree() ? desk.Line().NextFor(one) : desk.Line().WhoIsToWaitFor(one);
    const MoveInOrder* stay = next && next->IsServable() && !one.KeptFor() ? CheckInLine::CheckInOf(*next) : nullptr;
    return stay && stay->IsRight(one);
  });
}

bool CheckInAdvice::ShowChoice(engine::Ref<Guest> guest) {
  const MoveInOrder* stay = guest ? CheckInLine::CheckInOf(*guest) : nullptr;
  // Meant for the first choice: over once it was said or the player has ever picked somebody.
  if (talk.WasSaid(whoGets) || desk.HasEverPicked() || desk.isQueued || !MissesWidget::AreCounted() || !stay ||
      !stay->HasDream())
    return false;
  const BarkController* barks = BarkController::Instance();
  if (barks && barks->IsSomebodySpeaking()) return false;
  std::vector<Suite*> free = engine::AtWork<Suite>::All();
  std::erase_if(free, [&](const Suite* one) { return !one->IsFree() || !stay->IsRight(*one); });
  // Another guest without a promise who dreams of the same suite. It reads the first free suite,
  // so it may run only after the list is known to hold one.
  const auto isRival = [&](const Guest& other) {
    const MoveInOrder* wish = &other == guest.Get() || other.HasPromise() ? nullptr : CheckInLine::CheckInOf(other);
    return wish && wish->DreamsOf(*free.front());
  };
  // The size comes first for that reason. With two free suites there is no conflict to show, and
  // with none nothing to choose.
  if (free.size() != 1 || desk.Line().DreamerOf(*free.front()) != guest.Get() || !desk.Queue()->FindFirst(isRival))
    return false;
  // The hostess takes no side.
  talk.Say(whoGets + free.front()->type.key, *Servant::GetServant(desk.servantRole));
  free.front()->Offer();
  return true;
}

}  // namespace Corvane
