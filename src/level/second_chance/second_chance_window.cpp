/*
 * Shows what a second chance contains and costs, and takes the player's answer. Each showing fills
 * the window from the current offer, then a tap leads to buying, to getting more crystals or to
 * turning it down. The answered flag lets only one purchase or refusal through per showing.
 */
#include "level/second_chance/second_chance_window.h"

#include <algorithm>

#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"
#include "level/second_chance/second_chance_controller.h"
#include "player/money/balance_controller.h"
#include "shop/adverts/televisor_window.h"
#include "shop/open_shop.h"
#include "streak/windows/streak_lose_confirm_window.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::SceneObject;

void SecondChanceWindow::Describe(engine::Type<SecondChanceWindow>& type) {
  type.Base<WindowController>()
      .Field("useChanceButton", &SecondChanceWindow::useChanceButton)
      .Field("costLabel", &SecondChanceWindow::costLabel)
      .Field("titleLabel", &SecondChanceWindow::titleLabel)
      .Field("askLabel", &SecondChanceWindow::askLabel)
      .Field("goalIcon", &SecondChanceWindow::goalIcon)
      .Field("goalBar", &SecondChanceWindow::goalBar)
      .Field("actions", &SecondChanceWindow::actions)
      .Field("pictures", &SecondChanceWindow::pictures)
      .Inject(&SecondChanceWindow::TakeAds);
}

void SecondChanceWindow::Init() {
  WindowController::Init();
  useChanceButton->click.Add(this, &SecondChanceWindow::UseChance);
}

void SecondChanceWindow::HandleWindowShown() {
  answered = false;
  const SecondChanceController& chances = *SecondChanceController::Instance();
  const SecondChanceConfigs::Offer* offer = chances.CurrentAvailableOffer();
  if (!offer) return;
  // An offer exists only while some objective stops the level, so the objective is not null here.
  LocaleUtils::SetLocale(titleLabel.Get(),
                         "SecondChance/Title/" + engine::EnumName(SecondChanceController::StoppingObjective()->Type()));
  AskToGoOn();
  // Old lines are hidden before new ones are added, because AddAction tells the first line by no
  // other being active.
  for (const auto& used : actions->Object().Children()) used->SetActive(false);
  for (const auto& action : offer->actionsData) AddAction(action);
  costLabel->SetText(std::to_string(chances.Cost()));
}

void SecondChanceWindow::AskToGoOn() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const std::string missing = "SecondChance/Missing/" + engine::EnumName(score.Type());
  askLabel->Object().GetOrAdd<engine::TermParameters>().Set("MISSING", score.CurrentGoal() - score.CurrentScore());
  goalIcon->SetType(score.Type());
  goalBar->SetFillAmount(0);
  // A goal of at least 1 avoids dividing by zero, and the cap keeps the bar from going past full:
  // 15 of 20 fills 0.75, 25 of 20 fills 1.
  const int goal = std::max(score.CurrentGoal(), 1), reached = std::min(score.CurrentScore(), goal);
  engine::FillTo(*goalBar, float(reached) / float(goal), 0.8f).Play();
  LocaleUtils::SetLocale(askLabel.Get(), score.IsComplete() ? "SecondChance/Ask" : missing, &askLabel->Object());
}

void SecondChanceWindow::AddAction(const SecondChanceConfigs::OfferActionData& action) {
  const auto& others = actions->Object().Children();
  // Worked out before this line is switched on at the end, or it would count itself among the
  // others.
  const bool isFirst = std::ranges::none_of(others, [](const auto& one) { return one->ActiveSelf(); });
  SceneObject& line = actions->Get();
  line.GetOrAdd<engine::TermParameters>().Set("PARAM", action.amountAttribute);
  // A named action gets a longer key, "SecondChance/Label/use_booster/" and the name, while a
  // nameless "add_time" ends with the element's name. The picture is looked up by the same
  // distinction.
  const std::string booster = action.nameAttribute.empty() ? "" : "/" + action.nameAttribute;
  LocaleUtils::SetLocale(line.Find("Label")->Get<engine::Text>(), "SecondChance/Label/" + action.actionName + booster,
                         &line);
  if (const auto* picture = pictures.Find(booster.empty() ? action.actionName : action.nameAttribute))
    line.Find("Picture")->Get<engine::Image>()->SetSprite(*picture);
  line.Find("Plus")->SetActive(!isFirst);
  line.SetActive(true);
}

void SecondChanceWindow::UseChance() {
  SecondChanceController& chances = *SecondChanceController::Instance();
  if (answered) return;
  // The answer stays open here, so the player can come back with more crystals and tap again.
  if (!chances.HasEnoughCrystals()) return GetCrystals();
  answered = true;
  chances.UseSecondChance();
  HideWhenShown();
}

void SecondChanceWindow::GetCrystals() {
  const int lacking = SecondChanceController::Instance()->Cost() - BalanceController::Instance()->Cryst();
  // At a cost of 20, a player with 19 crystals is offered the advert if one is loaded. With 18, or
  // without an advert, the shop opens.
  if (lacking == 1 && ads->IsAdAvailableAndLoaded(AdTypes::Televisor))
    WindowManager::TryShowWindow<TelevisorWindow>();
  else
    OpenShop();
}

void SecondChanceWindow::OnHideClick() {
  if (answered) return;
  // The confirmation may come after this window is gone, so the callback holds a Ref and tests it
  // instead of using this.
  StreakLoseConfirmWindow::Ask("SecondChance", [self = engine::Ref<SecondChanceWindow>(this)] {
    if (self) self->RejectSecondChance();
  });
}

void SecondChanceWindow::RejectSecondChance() {
  // Checked again because the chance may have been answered while the confirmation was open. The
  // exchange also keeps the event from firing twice.
  if (std::exchange(answered, true)) return;
  HideWhenShown();
  EventManager::Fire(Game_SecondChanceRejected{});
}

}  // namespace Corvane
