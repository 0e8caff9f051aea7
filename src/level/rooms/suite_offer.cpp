/*
 * Runs the tapping of suites for one guest's order, from Begin to End. Begin either settles at
 * once on a suite tapped before or hands each suite's selector a callback, and Choose turns a
 * later tap into a choice or a question. The order in stay is what the selectors are judged by, so
 * Watch, ShowAgain and Choose belong between Begin and End.
 */
#include "level/rooms/suite_offer.h"

#include "engine/time/clock.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/misses_widget.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/desk_talk.h"
#include "level/rooms/suite.h"
#include "level/staff/selector.h"
#include "sound/sound_manager.h"

namespace Corvane {

static constexpr const char *tapAgain = "Guests/TapAgain", *costsHeart = "Guests/CostsHeart";

void SuiteOffer::Begin(std::shared_ptr<MoveInOrder> order, Suite* tapped, bool marksDream, OnTapped callback) {
  stay = std::move(order);
  onTapped = std::move(callback);
  begunAt = engine::Clock::Get().Time();
  // Only a guest with a dream uses up one of the guided ones. One without a dream counts as marked
  // from the start, so MarkDream has nothing left to do for it.
  const bool isGuided = stay->HasDream() && guided > 0;
  if (isGuided) --guided;
  isDreamMarked = isGuided || marksDream || !stay->HasDream();
  // A suite that is no longer free is dropped here, so it is neither chosen nor asked about.
  if (tapped && !tapped->IsFree()) tapped = nullptr;
  chosen = tapped && stay->IsGoodEnough(*tapped) ? tapped : nullptr;
  if (chosen) return;
  if (LevelController* level = LevelController::Instance())
    level->OnSuitesChanged.Add(this, &SuiteOffer::OnSuiteChanged);
  ShowAgain();
  // Where misses do not count it is said once in a level.
  if (tapped && (MissesWidget::AreCounted() || !talk.WasSaid(tapAgain))) Ask(*tapped);
}

void SuiteOffer::End() {
  if (LevelController* level = LevelController::Instance())
    level->OnSuitesChanged.Remove(this, &SuiteOffer::OnSuiteChanged);
  talk.Hush({tapAgain, costsHeart});
  HideSelectors();
  stay = nullptr;
  chosen = nullptr;
  asked = nullptr;
}

void SuiteOffer::HideSelectors() {
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->SetSelectionMaterial(false);
}

Guest* SuiteOffer::ChoosesFor() const { return stay && !chosen ? stay->guest.Get() : nullptr; }

void SuiteOffer::ShowAgain() {
  UpdateSelectors();
  if (!Suite::HasSuites()) return;
  for (Suite* suite : engine::AtWork<Suite>::All()) suite->SetSelectionMaterial(true);
}

void SuiteOffer::UpdateSelectors() {
  using enum Selector::Advice;
  for (Suite* suite : engine::AtWork<Suite>::All()) {
    Selector* selector = suite->Selector();
    if (!selector) continue;
    const bool isBest = isDreamMarked && stay->IsRight(*suite), isFatal = isDreamMarked && MissesWidget::IsNoneLeft();
    selector->SetSelectable(suite->IsFree(), isBest ? Best : isFatal ? Fatal : Possible);
    // The callback is copied into each selector, so whichever offer updated the selectors last
    // gets the taps.
    selector->onSelected = [tell = onTapped, suite] { tell(*suite); };
  }
}

void SuiteOffer::MarkDream() {
  if (!std::exchange(isDreamMarked, true)) UpdateSelectors();
}

void SuiteOffer::Watch() {
  constexpr double hesitation = 3;
  if (!LevelController::Undecided()) {
    talk.Hush({tapAgain, costsHeart});
    HideSelectors();
  }
  if (engine::Clock::Get().Time() >= begunAt + hesitation) MarkDream();
}

void SuiteOffer::Choose(Suite& suite) {
  // With misses counted, a question asked at 10 s swallows taps on the same suite until 11.2 s.
  // After that a tap confirms it, until the reading time is over and the suite would be asked
  // about anew. Tapping another wrong suite moves the question there.
  const bool isAnswer = IsAsking() && asked == &suite;
  if (isAnswer && IsQuestionNew()) return Sound::Play(AudioEvent::CancelButtonTap);
  if (!isAnswer && MissesWidget::AreCounted() && suite.IsFree() && !stay->IsRight(suite)) return Ask(suite);
  chosen = suite;
}

void SuiteOffer::Ask(const Suite& suite) {
  asked = &suite;
  askedAt = engine::Clock::Get().Time();
  if (BarkController* barks = BarkController::Instance()) barks->Silence();
  talk.Say(MissesWidget::AreCounted() ? costsHeart : tapAgain, *stay->guest);
  MarkDream();
}

bool SuiteOffer::IsAsking() const {
  // Choosing a suite ends the question too, since ChoosesFor is null from then on.
  return ChoosesFor() && asked && engine::Clock::Get().Time() < askedAt + DeskTalk::readingTime;
}

bool SuiteOffer::IsQuestionNew() const {
  constexpr double toRead = 1.2;
  return IsAsking() && MissesWidget::AreCounted() && engine::Clock::Get().Time() < askedAt + toRead;
}

bool SuiteOffer::ShineRight() const {
  Suite* right = ChoosesFor() && isDreamMarked ? CheckInLine::RightSuite(*stay) : nullptr;
  if (right) right->Shine();
  return right;
}

}  // namespace Corvane
