/*
 * Measures how a level felt to play and prints it as one line of key=value pairs when the level
 * ends. Preparing a level starts the figures afresh, events about orders count the wishes, and
 * Watch adds up time in between. Watch has to run once a frame, since it adds the clock's delta on
 * each call.
 */
#include "bot/level_report.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>

#include "bot/taps/mouse_click_emulator.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_stats.h"
#include "level/guests/guest.h"
#include "level/objectives/objectives_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "tutor/tutor_screen.h"

namespace Corvane {

// A level other than 0 also sets the player's progress to it right away.
LevelReport::LevelReport(int level) : level(level) {
  EventManager::Subscribe(this, &LevelReport::OnPrepare);
  EventManager::Subscribe(this, &LevelReport::OnOrder);
  EventManager::Subscribe(this, &LevelReport::OnEnd);
  EventManager::Subscribe(this, &LevelReport::OnOut);
  EventManager::Subscribe(this, &LevelReport::OnDelivered);
  GoBack();
}

LevelReport::~LevelReport() { EventManager::Drop(this); }

void LevelReport::OnPrepare(const Level_Prepare&) {
  const ProgressController& progress = *ProgressController::Instance();
  const LocationInfo* hotel = progress.CurrentLocation();
  // Assigning the whole struct puts the members not named here back to their defaults, so nothing
  // carries over from the level before.
  feel = {.hotel = hotel ? hotel->name : "-",
          .number = progress.LevelId().level + 1,
          .coins = BalanceController::Instance()->Coins(),
          .play = MouseClickEmulator::LastTime};
}

void LevelReport::OnOrder(const Order::StateChange& change) {
  // Zero stands for no wish so far. The time counts from the last tap before the level was
  // prepared.
  if (change.state == Order::State::SERVABLE && feel.firstWish == 0)
    feel.firstWish = engine::Clock::Get().RealTime() - feel.play;
  if (change.state != Order::State::COMPLETE && change.state != Order::State::EXPIRED) return;
  ++feel.wishes;
  const Order::Speed worst = WorstOf(change.order);
  // Yellow includes red: of 10 wishes with 6 at FAST and 1 at SLOW, yellow gets 4 and red 1.
  feel.yellow += worst != Order::Speed::FAST;
  feel.red += worst == Order::Speed::SLOW;
}

// Remembers the slowest speed seen, so an order that becomes quicker again keeps its mark. A new
// entry starts at the enum's zero value, and std::max needs slower speeds to have higher values.
Order::Speed LevelReport::WorstOf(const std::shared_ptr<Order>& order) {
  Order::Speed& worst = feel.worst[order];
  return worst = std::max(worst, order->GetSpeed());
}

// Rounds down, so 1 of 3 gives 33, and without wishes it gives 0.
static int Percent(int part, int all) { return all > 0 ? 100 * part / all : 0; }

void LevelReport::Watch() {
  if (!LevelController::Playing()) return;
  // Orders are looked at on each call because OnOrder takes their speed only when they are
  // complete or expired.
  for (const Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsServable()) WorstOf(guest->order);
  const float seconds = engine::Clock::Get().Delta();
  const ITimeObjective& clock = *ObjectivesController::TimeObjective;
  // Until the goal is reached toSpare is overwritten each time; after that it keeps its last value
  // and afterGoal grows instead.
  if (ObjectivesController::ScoreObjective->IsComplete())
    feel.afterGoal += seconds;
  else
    feel.toSpare = clock.IsWaiting() ? clock.WaitLeft() - float(clock.Extra()) : clock.MaxTime() - clock.Time();
  if (feel.firstWish == 0 || LevelController::Closing()) return;
  // Ends the current idle stretch, while allIdle and longestIdle keep what they have.
  if (TutorScreen::Shown() || usefulTaps.Any()) return void(feel.idle = 0);
  feel.allIdle += seconds;
  feel.idle += seconds;
  feel.longestIdle = std::max(feel.longestIdle, feel.idle);
}

// Figures that make sense only with the goal reached are printed as "-" without it. Earned is the
// difference from the coins at the start.
void LevelReport::OnEnd(const Level_End& event) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const LevelStats* stats = LevelStats::Instance();
  fmt::print(
      "hotel={} level={} lost_for={} score={} goal={} expired={} left={} seconds={:.1f} after_goal={} "
      "to_spare={} first_wish={:.1f} "
      "longest_idle={:.1f} idle={:.1f} yellow={} red={} coins={} earned={} upgrades={}\n",
      feel.hotel, feel.number, event.Win ? "-" : LevelStats::GetLoseReasonString(), score.CurrentScore(),
      score.CurrentGoal(), stats ? stats->ExpiredOrdersCount() : 0, stats ? stats->LeavedGuestsCount() : 0,
      ObjectivesController::TimeObjective->Time(), score.IsComplete() ? fmt::format("{:.1f}", feel.afterGoal) : "-",
      score.IsComplete() ? fmt::format("{:.1f}", feel.toSpare) : "-", feel.firstWish, feel.longestIdle, feel.allIdle,
      Percent(feel.yellow, feel.wishes), Percent(feel.red, feel.wishes), feel.coins,
      BalanceController::Instance()->Coins() - feel.coins, upgrades);
  // Output to a pipe or file is buffered, so without this the line could appear much later.
  std::fflush(stdout);
}

void LevelReport::GoBack() const {
  if (!level) return;
  ProgressController& progress = *ProgressController::Instance();
  LevelId id = progress.LevelId();
  // Levels are counted from 1 here and from 0 in the progress: 5 becomes 4.
  id.level = level - 1;
  progress.DebugSetLevel(id);
  LivesController::Instance()->RestoreAllLives();
}

}  // namespace Corvane
