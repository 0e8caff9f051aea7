/*
 * Shows the number of lives with the time to the next one, or the time left of immortality. Events
 * drive both, and they share one timer text and one tooltip. While `immortal` is set, the events
 * of the lives timer are therefore ignored.
 */
#include "player/lives/lives_widget.h"

#include "boosters/buffs/buff_name.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/lives/lives_controller.h"
#include "shop/additional_window.h"
#include "windows/tooltips/tooltip_summoner.h"
#include "windows/window_manager.h"

namespace Corvane {

void LivesWidget::Describe(engine::Type<LivesWidget>& type) {
  type.Field("livesCounter", &LivesWidget::livesCounter)
      .Field("livesTimer", &LivesWidget::livesTimer)
      .Field("immortalIco", &LivesWidget::immortalIco);
}

void LivesWidget::OnStart() {
  // Found before anything else, because OnLivesHadChanged uses it, also in the direct call below
  // that shows the first count.
  tooltip = Get<TooltipSummoner>();
  EventManager::Subscribe(this, &LivesWidget::OnLivesHadChanged);
  EventManager::Subscribe(this, &LivesWidget::OnLiveTimerHadChanged);
  EventManager::Subscribe(this, &LivesWidget::OnImmortalTimerHadChanged);
  OnLivesHadChanged({LivesController::Instance()->Lives()});
}

void LivesWidget::OnLivesHadChanged(const Lives_CountChange& event) {
  livesCounter->SetText(std::to_string(event.Lives));
  // The tooltip is on only while there are lives; without them a tap opens the window instead.
  tooltip->SetEnabled(event.Lives > 0);
}

void LivesWidget::ShowTimer(const std::string& tooltipTerm, TimeDelta time) {
  if (!livesTimer->Set(time)) return;
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  // The time has to be set before the tooltip builds its text from these parameters.
  parameters.Set("TIME", PrettyTimer::TextOf(time));
  tooltip->ForceUpdateText(tooltipTerm, &parameters);
}

void LivesWidget::OnLiveTimerHadChanged(const Lives_TimerChange& event) {
  if (immortal) return;
  // LiveTimer is zero when the lives are full, so that case falls through to the text for all
  // lives.
  if (event.IsAvailable && !event.Timer.IsZero()) return ShowTimer("Tooltips/Lives/Timer", event.Timer);
  if (livesTimer->Set("Lives/All")) tooltip->ForceUpdateText("Tooltips/Lives/All");
}

void LivesWidget::OnImmortalTimerHadChanged(const Buff_TimerChange& event) {
  if (event.Name != BuffName::Immortality) return;
  // Has to come first, as it sets the `immortal` that the next line asks for. When immortality
  // ends, the next event of the lives timer replaces the text.
  ShowImmortality(event.IsAvailable);
  if (immortal) ShowTimer("Tooltips/Lives/Immortal", event.Timer);
}

void LivesWidget::ShowImmortality(bool active) {
  // The exchange stores the new state and compares the old one, so repeated timer events do not
  // switch the objects again.
  if (std::exchange(immortal, active) == active) return;
  immortalIco->SetActive(active);
  livesCounter->Object().SetActive(!active);
}

void LivesWidget::OnPointerClick(engine::PointerEvent&) {
  if (LivesController::Instance()->Lives() > 0) return;
  WindowManager::ShowWindow<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
}

}  // namespace Corvane
