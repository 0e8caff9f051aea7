/*
 * Turns the gap between the dreamers who come and the goal into hearts, and takes one away
 * whenever a counted check-in expires or ends in a room that misses the dream. OnPrepare sets the
 * allowance, OnOrderStateChange lowers what is left, and SetLeft redraws all hearts from these two
 * numbers. The static questions can be asked from elsewhere, Allowed even before a level runs.
 */
#include "level/hud/misses_widget.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/flow/waves.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

void MissesWidget::Describe(engine::Type<MissesWidget>& type) {
  type.Field("hearts", &MissesWidget::hearts)
      .Field("last", &MissesWidget::last)
      .Call("IsInDanger", &MissesWidget::IsInDanger);
}

void MissesWidget::OnCreate() {
  EventManager::Subscribe(this, &MissesWidget::OnPrepare);
  EventManager::Subscribe(this, &MissesWidget::OnClosing);
  EventManager::Subscribe(this, &MissesWidget::OnOrderStateChange);
}

// With 12 dreamers and a goal of 9, three may be missed. Waves in the scene come first; otherwise
// those in the level's file are counted. If neither is found, or the goal exceeds the dreamers,
// the answer is 0.
int MissesWidget::Allowed() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  if (score.Type() != ObjectiveType::MatchKey) return 0;
  const Waves* waves = engine::Scenes::Get().First<Waves>();
  const ProgressController* progress = waves ? nullptr : ProgressController::Instance();
  const LevelInfo* level = progress ? ConfsController::Instance()->FindLevelInfo(progress->LevelId()) : nullptr;
  // Before the level is made, its file knows who will come.
  const engine::Template* file = level ? LevelDirector::File(level->directorName) : nullptr;
  if (file) waves = file->Root().InChildren<Waves>(engine::Inactive::Include);
  return waves ? std::max(waves->DreamerCount() - score.CurrentGoal(), 0) : 0;
}

bool MissesWidget::AreCounted() {
  const auto& goal = ObjectivesController::ScoreObjective;
  return goal && goal->Type() == ObjectiveType::MatchKey && LevelController::Undecided();
}

bool MissesWidget::IsNoneLeft() {
  const auto* widget = engine::Scenes::Get().First<MissesWidget>();
  // Levels without hearts have nothing left either, so the allowance must be checked too.
  return widget && widget->allowed > 0 && widget->left <= 0;
}

void MissesWidget::OnPrepare(const Level_Prepare&) {
  allowed = Allowed();
  SetLeft(allowed);
  Object().SetActive(allowed > 0);
}

void MissesWidget::OnClosing(const Level_Closing& event) {
  if (event.Won) Object().SetActive(false);
}

void MissesWidget::OnOrderStateChange(const Order::StateChange& change) {
  const Order& order = *change.order;
  const bool isWrong = change.state == Order::State::COMPLETE && order.guest && order.guest->missesDream;
  // An order without a guest still costs a heart when it expires; only the flight is left out.
  if (!Counts(order) || (!isWrong && change.state != Order::State::EXPIRED)) return;
  // This has to come before BreakBeside, which picks the heart by the new value and needs it to be
  // shown as lost.
  SetLeft(left - 1);
  if (order.guest) BreakBeside(*order.guest);
}

bool MissesWidget::Counts(const Order& order) {
  const auto* checkIn = dynamic_cast<const MoveInOrder*>(&order);
  return checkIn && !checkIn->IsMoveOut() && engine::Scenes::Get().First<MissesWidget>() &&
         !ObjectivesController::ScoreObjective->IsComplete();
}

bool MissesWidget::IsInDanger() const {
  return engine::AtWork<Guest>::First([](const Guest& guest) {
    return CheckInLine::CouldBeServed(guest) && guest.order->GetSpeed() == Order::Speed::SLOW && Counts(*guest.order);
  });
}

void MissesWidget::BreakBeside(const Guest& guest) {
  constexpr engine::Vec2 wish{0, 90};
  constexpr float seen = 0.8f, flight = 0.45f;
  // Hearts are lost from the end: going from 3 to 2 breaks the one at index 2. Below zero it is
  // the extra one, at index 3 when three are allowed.
  const size_t number = size_t(left < 0 ? allowed : left);
  if (number >= hearts->Children().size()) return;
  engine::SceneObject& heart = *hearts->Children()[number]->Find("Lost");
  CanvasPin& pin = CanvasPin::Pin(heart, guest.bubblePin ? *guest.bubblePin : guest.Object());
  pin.offset = wish;
  // Pinned just long enough to be placed over the guest. Once unpinned, it is free to fly back to
  // its own anchored origin.
  pin.UpdatePosition();
  pin.Unpin();
  engine::MoveAnchoredTo(heart, {}, flight).Ease(engine::Easing::InOutQuad).Delay(seen).Play();
}

// With 3 allowed and 1 left, index 0 is full, 1 and 2 are lost, and index 3 stays hidden until the
// value falls below 0. The mark for the last chance shows at exactly 0, not below.
void MissesWidget::SetLeft(int value) {
  left = value;
  last->SetActive(left == 0);
  for (int number = 0; const auto& heart : hearts->Children()) {
    heart->SetActive(number < allowed || (number == allowed && left < 0));
    heart->Find("Full")->SetActive(number < left);
    heart->Find("Lost")->SetActive(number >= left);
    ++number;
  }
}

}  // namespace Corvane
