/*
 * Turns paid orders into flyers, and what these bring into a filling bar. An order comes in
 * through AnimateScore, or through OnOrderStateChange when no bubble shows it, and AnimateScores
 * pops up pooled flyers for what it pays. A flyer's own animator later leads back into Fly, and
 * EndFly adds the amount when it lands. Two counts run side by side: curscore holds what has
 * landed, barFillAmount where the fills are heading.
 */
#include "level/hud/score_obj_widget.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/objective_icon.h"
#include "level/hud/score_script.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"
#include "player/money/coins_resources.h"
#include "sound/sound_manager.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

void ScoreObjWidget::BarSetItem::Describe(engine::Type<BarSetItem>& type) {
  type.Field("bar", &BarSetItem::bar).Field("barFull", &BarSetItem::barFull);
}

void ScoreObjWidget::Describe(engine::Type<ScoreObjWidget>& type) {
  type.Field("bar", &ScoreObjWidget::bar)
      .Field("curScoreLabel", &ScoreObjWidget::curScoreLabel)
      .Field("targetScore", &ScoreObjWidget::targetScore)
      .Field("targetCheck", &ScoreObjWidget::targetCheck)
      .Field("barIcon", &ScoreObjWidget::barIcon)
      .Field("prebar", &ScoreObjWidget::prebar)
      .Field("goldenBar", &ScoreObjWidget::goldenBar)
      .Field("landing", &ScoreObjWidget::landing)
      .Field("behindWishes", &ScoreObjWidget::behindWishes)
      .Field("samplePool", &ScoreObjWidget::samplePool)
      .Field("prebarLag", &ScoreObjWidget::prebarLag)
      .Field("barLag", &ScoreObjWidget::barLag)
      .Field("barSet", &ScoreObjWidget::barSet);
}

void ScoreObjWidget::OnCreate() {
  BuildPools();
  EventManager::Subscribe(this, &ScoreObjWidget::AnimateScore);
  EventManager::Subscribe(this, &ScoreObjWidget::OnOrderStateChange);
  EventManager::Subscribe(this, &ScoreObjWidget::Reset);
  EventManager::Subscribe(this, &ScoreObjWidget::OnWon);
  EventManager::Subscribe(this, &ScoreObjWidget::OnClosing);
}

void ScoreObjWidget::BuildPools() {
  for (const auto& [kind, sample] : Needed(samplePool).samples) {
    auto& pool = engine::SceneObject::Make(engine::EnumName(kind) + "ObjectPool", &Object()).Add<engine::ObjectPool>();
    pool.sample = sample;
    objectsPools[kind] = pool;
  }
  const HotelConfig* hotel = HotelConfig::Instance();
  engine::Template* coins = nullptr;
  // Replaces the sample that the loop above has given the gold pool, so it must stay after it.
  if (hotel && hotel->coinsResources &&
      hotel->coinsResources->TryGetTemplate(CoinTemplateResource::OrderRewardCoins, coins))
    objectsPools[ObjectiveType::Gold]->sample = coins;
}

void ScoreObjWidget::Reset(const Level_Prepare&) {
  // A flight left from before would still call EndFly and drive the fills, adding old pay to the
  // new level.
  for (const engine::Tween& flight : std::exchange(flights, {})) flight.Kill();
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const ObjectiveType kind = score.Type();

  barFillAmount = 0;
  // The tick goes off before the score is set, because while it is on, SetCurrentScore lifts the
  // label to the goal and would not show 0.
  targetCheck->SetActive(false);
  SetCurrentScore(0);
  targetScore->Object().SetActive(true);
  targetScore->SetText(std::to_string(score.CurrentGoal()));
  if (engine::ObjectPool* pool = objectsPools[kind].Get()) pool->Reserve(ScorePoolSize);
  bar->SetSprite(barSet[kind].bar);
  goldenBar->SetSprite(barSet[kind].barFull);
  Needed(barIcon->Get<ObjectiveIcon>()).SetType(kind);
  bar->SetFillAmount(0);
  prebar->SetFillAmount(0);
  prebar->Object().SetActive(true);
  goldenBar->Object().SetActive(false);
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("GOAL", score.CurrentGoal());
  if (auto* tooltip = Get<TooltipSummoner>()) tooltip->SetTooltip("Objectives/" + engine::EnumName(kind), &parameters);
}

void ScoreObjWidget::OnWon(const Level_Won&) {
  paidBeforeGoal = ObjectivesController::ScoreObjective->GoldScore();
  // All wishes go in this moment, and what brought the goal is still flying.
  ShowReached();
}

void ScoreObjWidget::OnClosing(const Level_Closing& event) {
  if (!event.Won) return;
  // When coins take over from another kind of goal, the count starts again from the gold noted in
  // OnWon; otherwise it runs on.
  if (Counted() != ObjectivesController::ScoreObjective->Type()) SetCurrentScore(paidBeforeGoal);
  goldenBar->SetSprite(barSet[Counted()].barFull);
  Needed(barIcon->Get<ObjectiveIcon>()).SetType(Counted());
}

// Flyers compare their own kind with this in Init to learn whether they go into the bar.
ObjectiveType ScoreObjWidget::Counted() {
  return LevelController::IsDoublePayTold() ? ObjectiveType::Gold : ObjectivesController::ScoreObjective->Type();
}

void ScoreObjWidget::SetCurrentScore(int value) {
  curscore = value;
  // With 8 landed of a goal of 10 and the tick on, the label reads 10 while curscore stays 8, so
  // later landings add to what has really landed.
  const int least = targetCheck->ActiveSelf() ? ObjectivesController::ScoreObjective->CurrentGoal() : 0;
  curScoreLabel->SetText(std::to_string(std::max(value, least)));
}

bool ScoreObjWidget::ShowsGoal() const { return curscore >= ObjectivesController::ScoreObjective->CurrentGoal(); }

void ScoreObjWidget::ShowIcon() { ShowLanding(); }

void ScoreObjWidget::ShowLanding() {
  if (!landing) return;
  landing->Object().SetPosition(FillEnd());
  landing->Play();
}

// Reads the fill as it is now, not where it is heading, and stops at 1 because more may be paid
// than the goal asks.
engine::Vec3 ScoreObjWidget::FillEnd() const {
  const auto corners = Needed(bar->Get<engine::Rectangle>()).WorldCorners();
  return engine::Lerp(corners[0], corners[3], std::min(bar->FillAmount(), 1.0f));
}

void ScoreObjWidget::AnimateScore(const Order_Finished& event) {
  bubble = event.Bubble;
  const std::shared_ptr<Order> paid = bubble ? bubble->ShownOrder() : nullptr;
  if (!paid) return;
  // A thanks order without a smile over its bubble waits until double pay is told; others pop up
  // now.
  if (paid->isThanks && !LevelController::IsDoublePayTold() && !bubble->Smile())
    Component::Start(ShowThanks(bubble->Icon(), paid));
  else
    AnimateScores(bubble->Icon(), paid);
}

/// Whoever could help themselves at once, or asked when all cheered already, had no bubble.
void ScoreObjWidget::OnOrderStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE || !change.order->guest) return;
  const auto shows = [&](const GuestBubble& one) { return one.ShownOrder() == change.order; };
  // An order in a bubble is shown through Order_Finished, so popping it up here too would show it
  // twice.
  if (!engine::AtWork<GuestBubble>::First(shows)) AnimateScoresOver(change.order->guest->Object(), change.order);
}

// Both arguments are taken by value, as the routine goes on after its caller has returned. If play
// ends while it waits, nothing pops up.
engine::Routine ScoreObjWidget::ShowThanks(engine::Ref<engine::SceneObject> origin, std::shared_ptr<Order> order) {
  constexpr float signIsSeen = 0.5f;
  while (LevelController::Playing() && !LevelController::IsDoublePayTold()) co_await engine::NextFrame();
  co_await engine::Seconds(signIsSeen);
  if (LevelController::Playing()) AnimateScores(*origin, order);
}

ScoreScript& ScoreObjWidget::PopUp(ObjectiveType kind, engine::SceneObject& origin,
                                   const std::shared_ptr<Order>& order) {
  engine::SceneObject& flyer = objectsPools[kind]->Get();
  // Everyday pay hides no wish, and a prize no number of the bar.
  flyer.SetParent(order->guest && behindWishes ? behindWishes.Get() : &Object());
  flyer.ToFirst();
  flyer.SetLocalScale(1);
  // Has to be set before Start: Init measures the pin's offset to the guest from this position.
  flyer.SetPosition(origin.Position());
  ScoreScript& script = Needed(flyer.Get<ScoreScript>());
  Start(script, order);
  return script;
}

void ScoreObjWidget::AnimateScoresOver(engine::SceneObject& payer, const std::shared_ptr<Order>& order) {
  engine::SceneObject& place = engine::SceneObject::Make("Payer", &bar->Object());
  CanvasPin::Pin(place, payer);
  AnimateScores(place, order);
  // PopUp has copied the position by now, so the flyers no longer need the place.
  place.Destroy();
}

void ScoreObjWidget::AnimateScores(engine::SceneObject& origin, const std::shared_ptr<Order>& order) {
  const Order::OrderReward& reward = order->Reward;
  // If Likes are counted and pay is not doubled, an order in the sum with 12 gold, 2 likes and 1
  // match key pops up the likes and the match key, but no coins, provided both kinds are unlocked.
  // If Key is counted, keys pop up in place of match keys.
  const ObjectiveType goal = Counted();
  const bool keysCount = goal == ObjectiveType::Key, coinsFly = goal == ObjectiveType::Gold || !order->isInSum;
  // At the party the tips of so many would hide their faces.
  const std::pair<ObjectiveType, bool> kinds[] = {
      {ObjectiveType::Gold, reward.Gold.Calculate() > 0 && coinsFly},
      {ObjectiveType::Likes, reward.Likes.Calculate() > 0 && !LevelController::IsPayDoubled()},
      {ObjectiveType::MatchKey, reward.MatchKeys > 0 && !keysCount},
      {ObjectiveType::Key, reward.Keys > 0 && keysCount}};
  for (const auto& [kind, paid] : kinds)
    if (paid && IScoreObjective::IsUnlocked(kind)) PopUp(kind, origin, order);
  // A smile has been waiting over the bubble, and goes with it unless it is given.
  engine::SceneObject* smile = bubble && bubble->ShownOrder() == order ? bubble->Smile() : nullptr;
  // The bubble may still be that of an earlier payer, whose smile is left alone unless it shows
  // this very order.
  if (!smile) return;
  if (reward.Smiles > 0)
    Start(Needed(smile->Get<ScoreScript>()), order);
  else
    Needed(smile->Get<ScoreScript_Smiles>()).ForceFadeOut();
}

void ScoreObjWidget::Start(ScoreScript& flyer, const std::shared_ptr<Order>& order) {
  // Init wakes the flyer and sets its animator's flags, so the trigger comes second.
  flyer.Init(*this, order);
  flyer.StartAnimator();
}

void ScoreObjWidget::Fly(engine::SceneObject& flyer, int amount) {
  constexpr float flight = 0.3f, filling = 0.3f;
  const int goal = ObjectivesController::ScoreObjective->CurrentGoal();
  // Adds up over flights: at a goal of 10, amounts of 3 and 2 aim at 0.3 and then 0.5, even if the
  // first is still in the air. Without a goal, one flight fills the bar.
  barFillAmount += goal > 0 ? float(amount) / float(goal) : 1;

  // With lags of 0.2 and 0.1 the flyer lands after 0.3 seconds, the prebar starts at 0.4 and the
  // bar at 0.6.
  const float prebarStarts = flight + flight - prebarLag, barStarts = prebarStarts + flight - prebarLag + barLag;
  engine::Sequence sequence;
  sequence
      .Append(
          // It never slows down: a coin that hangs in the air asks to be taken, and beside a room's number seems to
          // belong to that.
          engine::MoveAlong(flyer, {FillEnd()}, engine::PathKind::Smooth, flight).Ease(engine::Easing::Linear))
      .AppendCallback(this, [amount](ScoreObjWidget* self) { self->EndFly(amount); })
      .Insert(prebarStarts, engine::FillTo(*prebar, barFillAmount, filling))
      .Insert(barStarts, engine::FillTo(*bar, barFillAmount, filling));
  // Finished flights are dropped here, so the list does not grow through the level.
  std::erase_if(flights, [](const engine::Tween& one) { return !one.Playing(); });
  flights.push_back(sequence.Play());
}

void ScoreObjWidget::EndFly(int amount) {
  SetCurrentScore(CurrentScore() + amount);
  ShowLanding();
  if (ShowsGoal()) ShowReached();
}

void ScoreObjWidget::ShowReached() {
  // This runs on the win and again for landings that meet the goal; the sound plays just while the
  // golden bar is still off.
  if (!goldenBar->Object().ActiveSelf()) Sound::Play(AudioEvent::ObjectiveComplete);
  goldenBar->Object().SetActive(true);
  targetScore->Object().SetActive(false);
  targetCheck->SetActive(true);
  SetCurrentScore(curscore);  // What is still flying completes the goal.
}

}  // namespace Corvane
