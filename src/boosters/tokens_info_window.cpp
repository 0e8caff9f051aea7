/*
 * Fills in a count and a bar for each booster in `tokenSettings` whenever the window is shown.
 */
#include "boosters/tokens_info_window.h"

#include "boosters/boosters_controller.h"

namespace Corvane {

void TokensInfoWindow::TokenSettings::Describe(engine::Type<TokenSettings>& type) {
  type.Field("bar", &TokenSettings::bar).Field("text", &TokenSettings::text);
}

void TokensInfoWindow::Describe(engine::Type<TokensInfoWindow>& type) {
  type.Base<WindowController>().Field("tokenSettings", &TokensInfoWindow::tokenSettings);
}

void TokensInfoWindow::HandleWindowShown() {
  for (const auto& [booster, shown] : tokenSettings) {
    const int tokens = BoostersController::Instance()->GetTokensCount(booster);
    const int needed = BoostersController::TokensToBooster(booster);
    shown.text->SetText(fmt::format("{}/{}", tokens, needed));
    // Division of whole numbers would drop the fraction: 3 of 4 tokens have to fill 0.75 of the
    // bar, not 0.
    shown.bar->SetFillAmount(float(tokens) / float(needed));
  }
}

}  // namespace Corvane
