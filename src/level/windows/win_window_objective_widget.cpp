/*
 * Fills one row of the win window and reveals it in steps: activation hides the amount and the
 * particles, ShowCoins brings out the amount, and Begin the particles as well.
 */
#include "level/windows/win_window_objective_widget.h"

#include "level/hud/objective_icon.h"

namespace Corvane {

void WinWindowObjectiveWidget::Describe(engine::Type<WinWindowObjectiveWidget>& type) {
  type.Field("icon", &WinWindowObjectiveWidget::icon)
      .Field("coinsCount", &WinWindowObjectiveWidget::coinsCount)
      .Field("particles", &WinWindowObjectiveWidget::particles);
}

void WinWindowObjectiveWidget::Init(ObjectiveType type, int coins) {
  InChildren<ObjectiveIcon>(engine::Inactive::Include)->SetType(type);
  Object().SetActive(coins > 0);
  coinsCount->SetText("+" + std::to_string(coins));
}

// Runs on activation, so a ShowCoins or Begin that came before it is undone here.
void WinWindowObjectiveWidget::OnActivate() {
  particles->Object().SetActive(false);
  coinsCount->Object().SetActive(false);
}

void WinWindowObjectiveWidget::ShowCoins() { coinsCount->Object().SetActive(true); }

void WinWindowObjectiveWidget::Begin() {
  ShowCoins();
  particles->Object().SetActive(true);
  particles->Play();
}

}  // namespace Corvane
