#include "level/hud/served_in_a_row.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/objectives/objectives_controller.h"
#include "values/locale_utils.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells)
      .Field("stars", &ServedInARow::stars)
      .Field("feat", &ServedInARow::feat)
      .Field("within", &ServedInARow::within)
      .Field("tip", &ServedInARow::tip)
      .Field("coinsForPerfect", &ServedInARow::coinsForPerfect);
  Hears(type, &ServedInARow::OnLevelStart, &ServedInARow::OnStateChange, &ServedInARow::OnClosing);
}

/// So many in a row are celebrated, and so many more.
static constexpr int longRow = 5;

static bool IsFeat(int guests) { return guests > 0 && guests % longRow == 0; }

void ServedInARow::OnLevelStart(const Level_Started&) {
  row = 0;
  isBroken = false;
  ShowStars(0);
}

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  const bool isLetDown = change.order->guest && change.order->guest->IsLetDown();
  if (change.state == Order::State::EXPIRED || (change.state == Order::State::COMPLETE && isLetDown)) {
    row = 0;
    isBroken = true;
    ShowStars(0);
  }
  if (change.state != Order::State::COMPLETE || isLetDown) return;
  const double now = engine::Clock::Get().Time();
  const bool isSoon = now - last <= within || change.order->SecondsWaited() <= within;
  isBroken = isBroken || (row > 0 && !isSoon);
  row = isSoon ? row + 1 : 1;
  last = now;
  Ring(row);
  ShowStars((row - 1) % longRow + 1);
  if (tip > 0 && IsFeat(row)) Start(Tip(row));
}

void ServedInARow::OnClosing(const Level_Closing& event) {
  constexpr double signSeconds = 1.35;
  if (!event.Won) return;
  signGone = engine::Clock::Get().Time() + signSeconds;
  if (praise && praise->Object().Active()) praise->FlyAtOnce();
}

void ServedInARow::ShowStars(int count) const {
  for (int i = 0; i < int(stars.size()); ++i) stars[i]->SetActive(i < count);
}

/// Once one has seen the last star.
engine::Routine ServedInARow::Tip(int guests) {
  co_await engine::Seconds(0.6f);
  while (engine::Clock::Get().Time() < signGone) co_await engine::Seconds(0.1f);
  if (!LevelController::Playing()) co_return;
  const auto paid = std::make_shared<Order>();
  paid->Reward = {float(tip * guests / longRow), 0};
  ObjectivesController::ScoreObjective->Collect(*paid);
  ShowStars(row % longRow);
  if (auto* scoreBar = engine::Scenes::Get().First<ScoreObjWidget>()) {
    praise = scoreBar->PopUp(ObjectiveType::InARow, scoreBar->bar->Object(), paid);
    praise->Object().GetOrAdd<engine::TermParameters>().Set("GUESTS", guests);
    LocaleUtils::SetLocale(praise->InChildren<engine::Text>(engine::Inactive::Include), "Objectives/Calls/InARow",
                           &praise->Object());
  }
  EventManager::Fire(Objective_Update{ObjectiveType::Gold});
}

void ServedInARow::Ring(int guests) const {
  if (guests < 2 || bells.empty()) return;
  engine::AudioClip* bell = bells[std::min<size_t>(guests - 2, bells.size() - 1)];
  Get<engine::AudioSource>()->PlayOneShot(feat && IsFeat(guests) ? feat : bell);
}

}  // namespace Corvane
