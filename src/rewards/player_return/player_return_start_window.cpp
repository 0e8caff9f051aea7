#include "rewards/player_return/player_return_start_window.h"

#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "player/money/balance_widget.h"
#include "rewards/player_return/player_return_controller.h"
#include "sound/sound_manager.h"

namespace Corvane {

void PlayerReturnStartWindow::Describe(engine::Type<PlayerReturnStartWindow>& type) {
  type.Base<WindowController>()
      .Field("rewards", &PlayerReturnStartWindow::rewards)
      .Field("coinsTarget", &PlayerReturnStartWindow::coinsTarget)
      .Field("crystalTarget", &PlayerReturnStartWindow::crystalTarget)
      .Field("heartsTarget", &PlayerReturnStartWindow::heartsTarget);
}

void PlayerReturnStartWindow::Init() {
  WindowController::Init();
  reward = PlayerReturnController::Instance()->GetReward();
}

void PlayerReturnStartWindow::HandleWindowShown() {
  rewards->Fill(*reward);
  engine::Sequence unpacking;
  float delay = 0.7f;
  for (const auto& slot : rewards->All()) {
    slot->FLY->SetLocalScale(0);
    unpacking.Insert(delay, engine::ScaleTo(*slot->FLY, 1, 0.35f).Ease(engine::Easing::OutBack))
        .InsertCallback(delay, this, [] { Sound::Play(AudioEvent::ChestlootFly); });
    delay += 0.2f;
  }
  unpacking.Play();
}

void PlayerReturnStartWindow::OnHideClick() {
  const auto taken = std::exchange(reward, nullptr);
  if (!taken) return;
  // The menu goes on by telling how the chest is earned.
  EventManager::Fire(Menu_ShowReturnProgress{true});
  PlayerReturnController::Instance()->OnRewardConfirmed();
  engine::Sequence closing;
  closing.AppendInterval(rewards->FlyAway(*taken, *coinsTarget, *crystalTarget, *heartsTarget, HideButton->Object()))
      .AppendCallback(this, &PlayerReturnStartWindow::HideWhenShown)
      .Play();
}

}  // namespace Corvane
