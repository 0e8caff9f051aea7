/*
 * Reduces the two buttons to a single answer, reports it, and on a yes hands over to the prompt's
 * controller.
 */
#include "menu/prompts/prompt_windows.h"

#include "engine/base/services.h"
#include "menu/prompts/rate_us_controller.h"
#include "menu/prompts/vote_us_controller.h"
#include "services/analytics/analytics_controller.h"

namespace Corvane {

void PromptWindow::Describe(engine::Type<PromptWindow>& type) {
  type.Base<WindowController>().Field("yesButton", &PromptWindow::yesButton);
}

void PromptWindow::Init() {
  WindowController::Init();
  yesButton->click.Add(this, &PromptWindow::OnYesClick);
}

void PromptWindow::AnswerOnce(bool yes) {
  // The window may still be on screen after the first click, so later ones are dropped.
  if (std::exchange(answered, true)) return;
  HideWhenShown();
  Answer(yes);
}

void RateUsWindow::HandleWindowShown() {
  AnalyticsController::RateUsShown();
  // Recorded on showing, not on answering, so even an ignored window is not required again before
  // the next won level.
  engine::Services::Get().Find<RateUsController>().SetOfferedOnLevel(true);
}

void RateUsWindow::Answer(bool yes) {
  if (!yes) return AnalyticsController::RateUsRejected();
  AnalyticsController::RateUsConfirmed();
  engine::Services::Get().Find<RateUsController>().ShowRateUsActivity();
}

void VoteUsWindow::HandleWindowShown() {
  AnalyticsController::VoteUsShown();
  // This also sets the count of wins back to 0.
  engine::Services::Get().Find<VoteUsController>().SetOfferedOnLevel(true);
}

void VoteUsWindow::Answer(bool yes) {
  if (!yes) return AnalyticsController::VoteUsRejected();
  AnalyticsController::VoteUsConfirmed();
  engine::Services::Get().Find<VoteUsController>().ShowVoteUsActivity();
}

}  // namespace Corvane
