/*
 * Keeps the widget's object active only while the streak's state is InProgress. The points are set
 * anew at each activation, and the timer asks for the time left on every frame.
 */
#include "streak/windows/win_streak_widget.h"

#include "events/event_manager.h"
#include "player/progress/progress_controller.h"
#include "streak/windows/streak_level_points.h"
#include "streak/windows/win_streak_window.h"
#include "windows/elements/pretty_timer_with_letters.h"
#include "windows/window_manager.h"

namespace Corvane {

void WinStreakWidget::Describe(engine::Type<WinStreakWidget>& type) {
  type.Field("way", &WinStreakWidget::way).Call("Open", &WinStreakWidget::Open);
}

void WinStreakWidget::OnCreate() {
  EventManager::Subscribe(this, &WinStreakWidget::OnStreakStart);
  EventManager::Subscribe(this, &WinStreakWidget::OnStreakEnd);
  // The events tell only of later changes, so a streak that already runs has to be noticed here.
  UpdateActivity();
}

void WinStreakWidget::OnActivate() {
  // The level is read at activation; one gained while the widget stays active is not drawn until
  // the next.
  if (const WinStreakConfig* config = WinStreakController::Instance()->ActiveStreakConfig())
    way->SetPoints(config->startLevel, ProgressController::Instance()->LevelId().level, config->endLevel);
}

void WinStreakWidget::UpdateActivity() {
  Object().SetActive(WinStreakController::Instance()->CurrentState() == StreakState::InProgress);
}

void WinStreakWidget::Open() { WindowManager::ShowWindow<WinStreakWindow>(); }

void WinStreakTimer::OnFrame() {
  Needed(Get<PrettyTimerWithLetters>()).Set(WinStreakController::Instance()->StreakTimeLeft());
}

}  // namespace Corvane
