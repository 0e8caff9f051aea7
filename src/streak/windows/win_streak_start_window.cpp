/*
 * Fills the window from the config of the streak that can be started, and begins that streak when
 * HideButton is clicked. The config is asked for anew at each showing; without one the window
 * keeps what it had.
 */
#include "streak/windows/win_streak_start_window.h"

#include "rewards/reward_slots.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_content.h"
#include "values/locale_utils.h"

namespace Corvane {

void WinStreakStartWindow::Describe(engine::Type<WinStreakStartWindow>& type) {
  type.Base<WindowController>()
      .Field("chestRewardParent", &WinStreakStartWindow::chestRewardParent)
      .Field("messageLabel", &WinStreakStartWindow::messageLabel)
      .Field("rewards", &WinStreakStartWindow::rewards)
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
  // The message gets the length of the streak, not its last level: from level 10 to level 25 it
  // reads 15.
  messageLabel->Object().GetOrAdd<engine::TermParameters>().Set("LEVELS", config->endLevel - config->startLevel);
  LocaleUtils::SetLocale(messageLabel.Get(), "WinStreak/StartScreenUnique/" + config->eventSubtype,
                         &messageLabel->Object());
  rewards->Fill(config->winReward);
  rewards->Unpack();
  timer->Set(TimeDelta::FromMin(float(config->timeMinutes)));
  const WinStreakContent* content = WinStreakContent::Find(config->eventType);
  // Text, rewards and timer are set by now, so an event type without content leaves only the
  // background and the chest untouched.
  if (!content) return;
  backgroundImage->SetSprite(content->windowBgSprite);
  PutInto(*chestRewardParent, content->rewardTemplateShining);
}

}  // namespace Corvane
