/*
 * Puts a question between the player and an action that would cost the running win streak. `Ask`
 * opens the window and leaves the action in `confirmed`; `OnGiveUpClick`, tied to its button in
 * `Init`, is what runs it. If the window closes in another way, the action is not run.
 */
#include "streak/windows/streak_lose_confirm_window.h"

#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_content.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void StreakLoseConfirmWindow::Describe(engine::Type<StreakLoseConfirmWindow>& type) {
  type.Base<WindowController>()
      .Field("giveUpButton", &StreakLoseConfirmWindow::giveUpButton)
      .Field("rewardImage", &StreakLoseConfirmWindow::rewardImage)
      .Field("words", &StreakLoseConfirmWindow::words)
      .Field("stayLabel", &StreakLoseConfirmWindow::stayLabel);
}

void StreakLoseConfirmWindow::Ask(const std::string& occasion, std::function<void()> goOn) {
  if (WinStreakController::Instance()->CurrentState() != StreakState::InProgress) return goOn();
  if (WindowManager::Instance().IsPrevWindow(WindowType::StreakLoseConfirmWindow)) return;  // The second tap of two.
  // The lambda holds copies of the occasion and the action, so it does not depend on the caller's
  // own still being there.
  WindowManager::ShowWindow<StreakLoseConfirmWindow>([=](StreakLoseConfirmWindow& window) {
    LocaleUtils::SetLocale(window.words.Get(), "WinStreak/LoseConfirm/" + occasion + "/Words");
    LocaleUtils::SetLocale(window.stayLabel.Get(), "WinStreak/LoseConfirm/" + occasion + "/Stay");
    window.confirmed = goOn;
    window.Show();
  });
}

void StreakLoseConfirmWindow::Init() {
  WindowController::Init();
  giveUpButton->click.Add(this, &StreakLoseConfirmWindow::OnGiveUpClick);
}

void StreakLoseConfirmWindow::HandleWindowShown() {
  const WinStreakConfig* config = WinStreakController::Instance()->ActiveStreakConfig();
  // Without a configuration or content the image keeps the sprite it has.
  if (const WinStreakContent* content = config ? WinStreakContent::Find(config->eventType) : nullptr)
    rewardImage->SetSprite(content->rewardSpriteSmall);
}

void StreakLoseConfirmWindow::OnGiveUpClick() {
  HideWhenShown();
  // The member is emptied before the call, so a second click finds nothing to run. The local copy
  // keeps the action alive while it runs, even if it asks again and `confirmed` is set anew.
  if (const auto goOn = std::exchange(confirmed, {})) goOn();
}

}  // namespace Corvane
