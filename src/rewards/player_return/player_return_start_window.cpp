/*
 * Gathers presents and their payments, shows them in one set of slots, and on the first tap pays
 * them all, lets the icons fly and then hides.
 */
#include "rewards/player_return/player_return_start_window.h"

#include "engine/time/moves.h"
#include "player/money/balance_widget.h"
#include "rewards/player_return/player_return_controller.h"
#include "values/locale_utils.h"

namespace Corvane {

void PlayerReturnStartWindow::Describe(engine::Type<PlayerReturnStartWindow>& type) {
  type.Base<WindowController>()
      .Field("title", &PlayerReturnStartWindow::title)
      .Field("rewards", &PlayerReturnStartWindow::rewards)
      .Field("coinsTarget", &PlayerReturnStartWindow::coinsTarget)
      .Field("crystalTarget", &PlayerReturnStartWindow::crystalTarget)
      .Field("heartsTarget", &PlayerReturnStartWindow::heartsTarget);
}

void PlayerReturnStartWindow::Init() {
  WindowController::Init();
  LocaleUtils::SetLocale(title.Get(), "AB and PR/PlayerReturn/StartWindow/Title");
  Add(*PlayerReturnController::Instance()->GetReward(),
      [] { PlayerReturnController::Instance()->OnRewardConfirmed(); });
}

// Call it before the window is shown, because the slots are filled only then. The bundle is for
// display; paying is left entirely to the callback.
void PlayerReturnStartWindow::Add(const RewardContent& present, std::function<void()> pay) {
  presents.Add(present);
  paidOnTap.push_back(std::move(pay));
}

void PlayerReturnStartWindow::HandleWindowShown() {
  rewards->Fill(presents);
  rewards->Unpack();
}

void PlayerReturnStartWindow::OnHideClick() {
  // Emptying the list first makes a second tap during the flight do nothing, so each present is
  // paid once.
  const auto payments = std::exchange(paidOnTap, {});
  if (payments.empty()) return;
  for (const auto& pay : payments) pay();
  engine::Sequence closing;
  // FlyAway starts the flights at once and returns their length, which delays the hiding.
  closing.AppendInterval(rewards->FlyAway(presents, *coinsTarget, *crystalTarget, *heartsTarget, HideButton->Object()))
      .AppendCallback(this, &PlayerReturnStartWindow::HideWhenShown)
      .Play();
}

}  // namespace Corvane
