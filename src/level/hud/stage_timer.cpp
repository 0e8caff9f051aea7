/*
 * Shows the time of a level and, in levels that need it, the guests still to come. StageTimer
 * draws its circle and digits from the time objective at each tick, and writes back only whether
 * that clock runs. GuestCounter reads the guests objective and shows a change after a delay. Both
 * start afresh when a level is prepared and vanish when it closes as won.
 */
#include "level/hud/stage_timer.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

void StageTimer::Describe(engine::Type<StageTimer>& type) {
  type.Field("timerCircle", &StageTimer::timerCircle)
      .Field("timerText", &StageTimer::timerText)
      .Field("extraTime", &StageTimer::extraTime)
      .Field("grad", &StageTimer::grad)
      .Field("onLastSeconds", &StageTimer::onLastSeconds);
}

void StageTimer::OnCreate() {
  EventManager::Subscribe(this, &StageTimer::OnPrepare);
  EventManager::Subscribe(this, &StageTimer::OnTimeTick);
  EventManager::Subscribe(this, &StageTimer::OnLevelEnd);
  EventManager::Subscribe(this, &StageTimer::OnClosing);
}

StageTimer* StageTimer::Current() {
  StageUI* stage = StageUI::Instance();
  return stage ? stage->InChildren<StageTimer>(engine::Inactive::Include) : nullptr;
}

void StageTimer::PauseBy(engine::Component& source) {
  // A source is listed once however often it pauses, so a single UnpauseBy releases it.
  if (!std::ranges::count(pauseSources, &source)) pauseSources.emplace_back(source);
  UpdatePause();
}

void StageTimer::UnpauseBy(engine::Component& source) {
  std::erase_if(pauseSources, [&](const auto& one) { return one == &source; });
  UpdatePause();
}

void StageTimer::UpdatePause() {
  // One that was destroyed cannot let the clock go on any more.
  std::erase_if(pauseSources, [](const auto& one) { return !one; });
  // Both conditions are needed: letting go of the last pause does not restart the clock of a level
  // that is already decided.
  ObjectivesController::TimeObjective->TimerStarted = pauseSources.empty() && LevelController::Undecided();
}

void StageTimer::ShowElapsed() {
  const ITimeObjective& objective = *ObjectivesController::TimeObjective;
  // 30 of 120 seconds fill a quarter of the circle. Without a maximum it is full, which also
  // avoids a division by zero. While the objective waits, the part waited takes the place of this
  // value.
  const float ofLevel = objective.MaxTime() > 0 ? std::clamp(objective.Time() / objective.MaxTime(), 0.0f, 1.0f) : 1;
  const float elapsed = objective.IsWaiting() ? objective.PartWaited() : ofLevel;
  timerCircle->SetFillAmount(elapsed);
  timerCircle->color = grad.At(elapsed);
}

void StageTimer::OnPrepare(const Level_Prepare&) {
  Object().SetActive(true);
  isLevelOver = false;
  extraSeen = 0;
  if (extraTime) extraTime->Finish();
  ShowElapsed();
  SetTimer(ObjectivesController::TimeObjective->MaxTime());
}

void StageTimer::OnClosing(const Level_Closing& event) {
  if (event.Won) Object().SetActive(false);
}

void StageTimer::OnTimeTick(const Objective_TimeTick&) {
  if (isLevelOver) return;
  const ITimeObjective& time = *ObjectivesController::TimeObjective;
  ShowExtraTime(time.Extra());
  ShowElapsed();
  SetTimer(time.IsWaiting() ? time.WaitLeft() : time.MaxTime() - time.Time());
}

void StageTimer::ShowExtraTime(int seconds) {
  // The objective gives the total, so the last one is kept to find what is new. Totals of 10 and
  // then 15 announce 10 with "first" and 5 with "more"; an equal or smaller total announces
  // nothing.
  const int more = seconds - std::exchange(extraSeen, seconds);
  if (more <= 0 || !extraTime) return;
  extraTime->InChildren<engine::TermParameters>(engine::Inactive::Include)->Set("SECONDS", more);
  extraTime->Play(more == seconds ? "first" : "more");
}

void StageTimer::SetTimer(float seconds) {
  const int whole = int(std::floor(seconds));
  // Ticks within the same second change nothing, and below zero the last text stays.
  if (whole < 0 || whole == prevTimeLeft) return;
  // Only a falling number may signal. Going from 11 to 10 or from 5 to 4 does, while added time
  // that lifts it from 3 to 10 does not.
  const bool runs = whole < std::exchange(prevTimeLeft, whole);
  timerText->SetText(fmt::format("{}:{:02}", whole / 60, whole % 60));
  if (runs && (whole < 5 || whole == 10)) onLastSeconds.Invoke(Object());
}

void GuestCounter::Describe(engine::Type<GuestCounter>& type) { type.Field("onLastGuest", &GuestCounter::onLastGuest); }

void GuestCounter::OnCreate() {
  progressLabel = InChildren<engine::Text>(engine::Inactive::Include);
  EventManager::Subscribe(this, &GuestCounter::OnPrepare);
  EventManager::Subscribe(this, &GuestCounter::OnUpdate);
  EventManager::Subscribe(this, &GuestCounter::OnClosing);
}

void GuestCounter::OnPrepare(const Level_Prepare&) {
  // A delayed number from the level before would otherwise overwrite the new total.
  StopRoutines();
  const ObjectiveType goal = ObjectivesController::ScoreObjective->Type();
  const bool isOneEach = goal == ObjectiveType::Smile || goal == ObjectiveType::Key;
  Object().SetActive(isOneEach && ObjectivesController::GuestsObjective->IsActive());
  Show(ObjectivesController::GuestsObjective->TotalGuests());
}

void GuestCounter::OnUpdate(const Objective_Update& event) {
  if (event.Type != ObjectiveType::Guests) return;
  const IGuestObjective& guests = *ObjectivesController::GuestsObjective;
  // The number is fixed now and shown later: with 12 guests in all and 3 spawned, 9 appears after
  // the delay.
  Start(ShowOnceInside(std::max(guests.TotalGuests() - guests.GuestsSpawned(), 0)));
}

void GuestCounter::OnClosing(const Level_Closing& event) {
  if (event.Won) Object().SetActive(false);
}

engine::Routine GuestCounter::ShowOnceInside(int guests) {
  constexpr float throughTheDoor = 1.5f;
  co_await engine::Seconds(throughTheDoor);
  // Must be read before Show overwrites it, so that the signal comes once, on the step to zero,
  // and not with later updates that also show zero.
  const bool othersToCome = toCome > 0;
  Show(guests);
  if (othersToCome && toCome == 0) onLastGuest.Invoke(Object());
}

void GuestCounter::Show(int guests) {
  toCome = guests;
  if (progressLabel) progressLabel->SetText(std::to_string(guests));
}

}  // namespace Corvane
