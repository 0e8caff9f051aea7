#include "streak/windows/win_streak_start_window.h"

#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_content.h"
#include "values/locale_utils.h"

namespace Corvane {

void WinStreakStartWindow::Describe(engine::Type<WinStreakStartWindow>& type) {
  type.Base<WindowController>()
      .Field("chestRewardParent", &WinStreakStartWindow::chestRewardParent)
      .Field("messageLabel", &WinStreakStartWindow::messageLabel)
      .Field("backgroundImage", &WinStreakStartWindow::backgroundImage)
      .Field("timer", &WinStreakStartWindow::timer);
}

void WinStreakStartWindow::Init() {
  WindowController::Init();
  HideButton->click.Add(this, &WinStreakStartWindow::StartStreak);
}

void WinStreakStartWindow::StartStreak() { WinStreakController::Instance()->StartStreak(); }

void WinStreakStartWindow::HandleWindowShown() {
  const WinStreakConfig* config = WinStreakController::Instance()->AvailableToStartStreakConfig();
  if (!config) return;
  LocaleUtils::SetLocale(messageLabel.Get(), "WinStreak/StartScreenUnique/" + config->eventSubtype);
  timer->Set(TimeDelta::FromMin(float(config->timeMinutes)));
  const WinStreakContent* content = WinStreakContent::Find(config->eventType);
  if (!content) return;
  backgroundImage->SetSprite(content->windowBgSprite);
  PutInto(*chestRewardParent, content->rewardTemplateShining);
}

}  // namespace Corvane
