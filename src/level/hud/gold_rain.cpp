#include "level/hud/gold_rain.h"

#include <fmt/format.h>

#include "engine/base/random.h"
#include "engine/scene/at_work.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "sound/sound_manager.h"

namespace Corvane {

void FallingCoin::Describe(engine::Type<FallingCoin>& type) {
  type.Field("coins", &FallingCoin::coins)
      .Field("body", &FallingCoin::body)
      .Field("sum", &FallingCoin::sum)
      .Field("moves", &FallingCoin::moves);
}

void FallingCoin::OnActivate() { engine::AtWork<FallingCoin>::Add(*this); }

void FallingCoin::OnDeactivate() { engine::AtWork<FallingCoin>::Remove(*this); }

void FallingCoin::OnPointerDown(engine::PointerEvent&) {
  if (!LevelController::Playing() || std::exchange(isCaught, true)) return;
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const int before = score.GoldScore();
  score.ApplyOrderReward({float(coins), 0});
  const int paid = score.GoldScore() - before;
  auto* bar = engine::Scenes::Get().First<ScoreObjWidget>();
  if (bar && score.Type() == ObjectiveType::Gold) bar->SetCurrentScore(bar->CurrentScore() + paid);
  EventManager::Fire(Objective_Update{ObjectiveType::Gold});
  sum->SetText(fmt::format("+{}", paid));
  sum->Object().SetPosition(body->Position());
  moves->Play("caught");
  Sound::Play(AudioEvent::AcceptButtonTap);
}

void GoldRain::Describe(engine::Type<GoldRain>& type) {
  type.Field("coin", &GoldRain::coin).Field("every", &GoldRain::every).Field("width", &GoldRain::width);
  Hears(type, &GoldRain::OnPrepare, &GoldRain::OnLastOrders);
}

void GoldRain::OnPrepare(const Level_Prepare&) {
  StopRoutines();
  for (FallingCoin* one : engine::AtWork<FallingCoin>::All()) one->Object().Destroy();
}

void GoldRain::OnLastOrders(const Level_LastOrders& event) { Start(Fall(event.Seconds)); }

engine::Routine GoldRain::Fall(float seconds) {
  // Each falls far from the one before it.
  constexpr float step = 0.618f;
  float place = engine::Random::Get().Unit();
  for (float left = seconds; left > 0 && LevelController::TakesTasks(); left -= every) {
    place = place + step < 1 ? place + step : place + step - 1;
    Start(DropOne((2 * place - 1) * width));
    co_await engine::Seconds(every);
  }
}

engine::Routine GoldRain::DropOne(float place) {
  const engine::Ref<engine::SceneObject> one = coin->Copy(&Object());
  engine::Rectangle& frame = *one->InterfaceRectangle();
  frame.SetAnchoredPosition({place, frame.AnchoredPosition().y});
  while (one && one->InChildren<engine::ClipPlayer>()->Playing()) co_await engine::NextFrame();
  if (one) one->Destroy();
}

}  // namespace Corvane
