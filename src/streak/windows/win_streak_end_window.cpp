/*
 * Leads through the end of a win streak, from the message to the chest. `PlayStreakEnd` shows the
 * window, waits until the player has left it, and then opens the chest, whose callback has the
 * controller pay the reward. Meanwhile `HandleWindowShown` fills the window from the ended streak
 * and starts `Talk`, which keeps the hide button away until the dialogue is over. A click on that
 * button plays the leaving clip first, and only then does the window hide.
 */
#include "streak/windows/win_streak_end_window.h"

#include "rewards/chests/chest_window.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_content.h"
#include "tutor/dialogue_helper.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void WinStreakEndWindow::Describe(engine::Type<WinStreakEndWindow>& type) {
  type.Base<WindowController>()
      .Field("messageLabel", &WinStreakEndWindow::messageLabel)
      .Field("endTypeTitleLabel", &WinStreakEndWindow::endTypeTitleLabel)
      .Field("rewardParent", &WinStreakEndWindow::rewardParent)
      .Field("rewardLightParent", &WinStreakEndWindow::rewardLightParent)
      .Field("winIcon", &WinStreakEndWindow::winIcon)
      .Field("loseIcon", &WinStreakEndWindow::loseIcon)
      .Field("bgImage", &WinStreakEndWindow::bgImage)
      .Field("leaving", &WinStreakEndWindow::leaving);
}

engine::Routine WinStreakEndWindow::PlayStreakEnd() {
  WindowController* top = WindowManager::Instance().CurrentWindow();
  if (top && top->Type == WindowType::WinStreakWindow) top->HideWhenShown();
  co_await WindowManager::ShowUntilLeaving<WinStreakEndWindow>();

  WinStreakController& streak = *WinStreakController::Instance();
  const std::shared_ptr<RewardContent> reward = streak.EndedStreakReward();
  // The configuration is read only when there is a reward, as both belong to an ended streak.
  const WinStreakContent* content = reward ? WinStreakContent::Find(streak.EndedStreakConfig()->eventType) : nullptr;
  // With no look there is no chest to open, and so no callback to pay. The reward is applied here,
  // or the ended streak would stay and block the next one.
  if (!content) {
    streak.ApplyEndedStreakReward();  // Without a chest.
    co_return;
  }
  const engine::Template* chest =
      streak.CurrentState() == StreakState::Win ? content->chestWindowWinChest : content->chestWindowLoseChest;
  co_await WindowManager::ShowWindowRoutine<ChestWindow>([chest, reward](ChestWindow& window) {
    window.Initialize(chest, reward, [] { WinStreakController::Instance()->ApplyEndedStreakReward(); });
    window.Show();
  });
}

void WinStreakEndWindow::HandleWindowShown() {
  const WinStreakController& streak = *WinStreakController::Instance();
  const WinStreakConfig* config = streak.EndedStreakConfig();
  if (!config) return;
  // `Lose` and `TimeOver` share the picture, the icon and the title; only the message and the
  // dialogue tell them apart.
  const bool win = streak.CurrentState() == StreakState::Win;
  for (const auto& part : {winIcon, rewardLightParent}) part->SetActive(win);
  loseIcon->SetActive(!win);
  if (const WinStreakContent* content = WinStreakContent::Find(config->eventType)) {
    PutInto(*rewardParent, win ? content->rewardTemplateShining : content->loseRewardTemplate);
    bgImage->SetSprite(content->windowBgSprite);
  }
  // The name of the state becomes part of the terms: `TimeOver` looks for
  // "WinStreak/EndMessageTimeOver/" and the kind of event. Renaming a state would need new terms.
  const std::string result = engine::EnumName(streak.CurrentState());
  LocaleUtils::SetLocale(messageLabel.Get(), "WinStreak/EndMessage" + result + "/" + config->eventType);
  LocaleUtils::SetLocale(endTypeTitleLabel.Get(),
                         win ? "WinStreak/StreakEndedTitle" : "WinStreak/StreakEndedTitleLoseAndTimeOver");
  Start(Talk("WinStreak/" + result + "Dialogue/" + config->eventType));
}

// The terms are taken by value, since the routine goes on after the caller's temporary string is
// gone.
engine::Routine WinStreakEndWindow::Talk(std::string terms) {
  HideButton->Object().SetActive(false);
  co_await engine::RealSeconds(0.65f);
  co_await DialogueHelper::DialogueIterator(DialogueHelper::BellboyAndHostess(terms));
  HideButton->Object().SetActive(true);
}

void WinStreakEndWindow::OnHideClick() {
  // More clicks while the clip plays change nothing, so it is not started over.
  if (!hiding.Running()) hiding = Start(HideRoutine());
}

engine::Routine WinStreakEndWindow::HideRoutine() {
  leaving->Play();
  while (leaving->Playing()) co_await engine::NextFrame();
  HideWhenShown();
}

}  // namespace Corvane
