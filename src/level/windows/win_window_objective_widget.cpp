#include "level/windows/win_window_objective_widget.h"

#include "engine/animation/clip_player.h"
#include "engine/time/moves.h"
#include "engine/ui/image.h"
#include "level/hud/objective_icon.h"

namespace Corvane {

void WinWindowObjectiveWidget::Describe(engine::Type<WinWindowObjectiveWidget>& type) {
  type.Field("icon", &WinWindowObjectiveWidget::icon)
      .Field("scoresCount", &WinWindowObjectiveWidget::scoresCount)
      .Field("coinsCount", &WinWindowObjectiveWidget::coinsCount)
      .Field("particles", &WinWindowObjectiveWidget::particles)
      .Field("zeroParticles", &WinWindowObjectiveWidget::zeroParticles);
}

void WinWindowObjectiveWidget::Init(ObjectiveType type, bool active, int score, int coins) {
  InChildren<ObjectiveIcon>(engine::Inactive::Include)->SetType(type);
  Object().SetActive(active);
  scoresCount->Object().Parent()->SetActive(score != 0);
  scoresCount->SetText(std::to_string(score));
  coinsCount->SetText(std::to_string(coins));
  earned = coins > 0;
  icon->Get<engine::Image>()->color.a = 1;
}

void WinWindowObjectiveWidget::OnActivate() {
  particles->Object().SetActive(false);
  if (zeroParticles) zeroParticles->Object().SetActive(false);
  coinsCount->Object().SetActive(false);
}

void WinWindowObjectiveWidget::ShowCoins() {
  constexpr float pale = 0.4f, seconds = 0.2f;
  if (earned)
    coinsCount->Object().SetActive(true);
  else
    engine::FadeTo(*icon->Get<engine::Image>(), pale, seconds).Play();
}

static void PlayAnew(engine::ParticleSystem& effect) {
  effect.Object().SetActive(true);
  effect.Play();
}

void WinWindowObjectiveWidget::Begin() {
  ShowCoins();
  if (auto* jump = Get<engine::ClipPlayer>()) jump->Play();
  PlayAnew(*particles);
}

void WinWindowObjectiveWidget::BeginWithNothing() {
  ShowCoins();
  if (zeroParticles) PlayAnew(*zeroParticles);
}
void WinWindowObjectiveWidget::EndWithNothing() {
  if (zeroParticles) zeroParticles->Stop();
}

}  // namespace Corvane
