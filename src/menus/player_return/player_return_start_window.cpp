/*
 * Shows a returning player the reward and hands it over. Init fetches the reward,
 * HandleWindowShown fills the slots and pops them up in turn, and OnHideClick confirms it, sends
 * the money flying and then hides the window. The reward pointer also marks that nothing has been
 * taken yet.
 */
#include "menus/player_return/player_return_start_window.h"

#include "core/game/main_menu_controller.h"
#include "core/sound/sound_manager.h"
#include "engine/time/moves.h"
#include "menus/balance/balance_widget.h"
#include "meta/player_return/player_return_controller.h"

namespace Corvane {

void PlayerReturnStartWindow::Describe(engine::Type<PlayerReturnStartWindow>& type) {
  type.Base<WindowController>()
      .Field("rewards", &PlayerReturnStartWindow::rewards)
      .Field("coinsTarget", &PlayerReturnStartWindow::coinsTarget)
      .Field("crystalTarget", &PlayerReturnStartWindow::crystalTarget);
}

void PlayerReturnStartWindow::Init() {
  WindowController::Init();
  reward = PlayerReturnController::Instance()->GetReward();
}

void PlayerReturnStartWindow::HandleWindowShown() {
  rewards->Fill(*reward);
  engine::Sequence unpacking;
  float delay = 0.7f;
  // Slots start 0.2 seconds apart, so three of them start at 0.7, 0.9 and 1.1. Each grows for 0.35
  // seconds, and neighbours overlap.
  for (const auto& slot : rewards->All()) {
    // Shrunk at once, or the slot would be seen before its turn.
    slot->FLY->SetLocalScale(0);
    unpacking.Insert(delay, engine::ScaleTo(*slot->FLY, 1, 0.35f).Ease(engine::Easing::OutBack))
        .InsertCallback(delay, this, [] { Sound::Play(AudioEvent::ChestlootFly); });
    delay += 0.2f;
  }
  unpacking.Play();
}

void PlayerReturnStartWindow::OnHideClick() {
  // Emptying the member first makes a second click return below, so the reward is confirmed once.
  const auto taken = std::exchange(reward, nullptr);
  if (!taken) return;
  // The menu goes on by telling how the chest is earned.
  if (MainMenuController* menu = MainMenuController::Instance())
    menu->PlayerReturnProgressActivityGenerator().Require(false);
  PlayerReturnController::Instance()->OnRewardConfirmed();
  engine::Sequence closing;
  closing.AppendInterval(rewards->FlyMoney(*taken, *coinsTarget, *crystalTarget))
      .AppendCallback(this, &PlayerReturnStartWindow::HideWhenShown)
      .Play();
}

}  // namespace Corvane
