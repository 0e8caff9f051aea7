/*
 * From the last orders on, a routine tosses coins onto free spots while no guest can be served,
 * and collects what is left when its loop ends. Coins register themselves while active, and
 * through that list the rain counts, collects and clears them. Collect books the score at once,
 * while FlyAway brings the picture to the bar and raises the number shown there later. OnPrepare
 * stops the routine before it destroys the coins, so that none is tossed into the new level.
 */
#include "level/hud/gold_rain.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>
#include <vector>

#include "engine/animation/rig_player.h"
#include "engine/base/random.h"
#include "engine/scene/at_work.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/clear_view.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "sound/sound_manager.h"

namespace Corvane {

void FallingCoin::Describe(engine::Type<FallingCoin>& type) {
  type.Field("coins", &FallingCoin::coins)
      .Field("body", &FallingCoin::body)
      .Field("sum", &FallingCoin::sum)
      .Field("moves", &FallingCoin::moves)
      .Call("IsCollected", &FallingCoin::IsCollected);
}

void FallingCoin::OnActivate() { engine::AtWork<FallingCoin>::Add(*this); }

void FallingCoin::OnDeactivate() { engine::AtWork<FallingCoin>::Remove(*this); }

void FallingCoin::Collect() {
  // The exchange marks the coin and tells whether it was marked before, so a second touch during
  // the flight pays nothing. As the level is checked first, a touch refused for that reason leaves
  // the coin unmarked.
  if (!LevelController::Playing() || std::exchange(isCollected, true)) return;
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // Measured as a difference instead of taken from `coins`, so that the text and the bar show what
  // the score really gained.
  const int before = score.GoldScore();
  score.ApplyOrderReward({float(coins), 0});
  const int paid = score.GoldScore() - before;
  EventManager::Fire(Objective_Update{ObjectiveType::Gold});
  sum->SetText(fmt::format("+{}", paid));
  moves->Play("collected");
  Sound::Play(AudioEvent::AcceptButtonTap);
  Start(FlyAway(paid));
}

engine::Routine FallingCoin::FlyAway(int paid) {
  constexpr float sumIsRead = 0.35f, seconds = 0.45f;
  co_await engine::Seconds(sumIsRead);
  auto* bar = engine::Scenes::Get().First<ScoreObjWidget>();
  if (bar) {
    engine::MoveTo(*body, bar->barIcon->Object().Position(), seconds).Ease(engine::Easing::InOutQuad).Play();
    co_await engine::Seconds(seconds);
  }
  // Adds this coin's sum instead of reading the whole score, which already holds coins still on
  // their way. With another goal the bar does not count gold, so its number is left alone.
  if (bar && ObjectivesController::ScoreObjective->Type() == ObjectiveType::Gold) {
    bar->SetCurrentScore(bar->CurrentScore() + paid);
    bar->ShowIcon();
  }
  while (moves->Playing()) co_await engine::NextFrame();
  // Reached once the flight, if there was a bar to fly to, and the clip are both over.
  Object().Destroy();
}

void GoldRain::Describe(engine::Type<GoldRain>& type) {
  type.Field("coin", &GoldRain::coin).Field("every", &GoldRain::every);
  Hears(type, &GoldRain::OnPrepare, &GoldRain::OnLastOrders);
}

void GoldRain::OnPrepare(const Level_Prepare&) {
  StopRoutines();
  for (FallingCoin* one : engine::AtWork<FallingCoin>::All()) one->Object().Destroy();
}

engine::Routine GoldRain::Fall() {
  constexpr float soon = 0.1f;
  constexpr int atOnce = 3;
  while (LevelController::Closing() && !LevelController::Instance()->AreErrandsDone()) {
    const bool canServe = LevelController::TakesTasks() && engine::AtWork<Guest>::First(std::mem_fn(&Guest::IsReady));
    // Collected coins still in flight do not count, so a new one may fall as soon as fewer than
    // three wait to be touched.
    const bool isNeeded =
        !canServe && std::ranges::count(engine::AtWork<FallingCoin>::All(), false, &FallingCoin::IsCollected) < atOnce;
    const auto place = isNeeded ? FreePlace() : std::nullopt;
    if (place) Toss(*place);
    // After a toss it pauses for `every`; otherwise it looks again after 0.1 seconds, so a coin
    // follows soon after a place becomes free or the last ready guest is served.
    co_await engine::Seconds(place ? every : soon);
  }
  for (FallingCoin* one : engine::AtWork<FallingCoin>::All()) one->Collect();
}

static Guest* AnyoneWhoHasPaid() {
  std::vector<Guest*> thankful;
  std::ranges::copy_if(engine::AtWork<Guest>::All(), std::back_inserter(thankful),
                       [](const Guest* one) { return one->IsEvicted() && one->IsSmiling(); });
  // Null tells Toss to let the coin fall from above, and keeps an index from being drawn for an
  // empty list.
  return thankful.empty() ? nullptr : thankful[size_t(engine::Random::Get().Range(0, int(thankful.size())))];
}

void GoldRain::Toss(engine::Vec2 place) const {
  constexpr float seconds = 0.4f, height = 230;
  engine::SceneObject& thrown = coin->Copy(&Object());
  thrown.InterfaceRectangle()->SetAnchoredPosition(place);
  // The coin is laid at its goal first, as its world position can be read there. Only then is it
  // moved to where the flight begins.
  const engine::Vec3 floor = thrown.Position();
  if (const Guest* giver = AnyoneWhoHasPaid()) {
    // Pinning puts the coin over the giver in one step. It is unpinned at once, or the pin would
    // pull it back when the guest or the camera moves during the flight.
    CanvasPin::Pin(thrown, *giver->SpeechPin()).Unpin();
    if (auto* body = giver->InChildren<engine::RigPlayer>()) body->Gesture("wave");
  } else {
    thrown.InterfaceRectangle()->SetAnchoredPosition(place + engine::Vec2(0, height));
  }
  engine::MoveTo(thrown, floor, seconds).Ease(engine::Easing::Linear).Play();
}

std::optional<engine::Vec2> GoldRain::FreePlace() const {
  // Half the size reaches from the middle to the edge: a width of 800 gives x from -400 to 400.
  // After 12 misses the search ends, and Fall tries again later.
  const engine::Vec2 most = Object().InterfaceRectangle()->Size() / 2;
  engine::Random& chance = engine::Random::Get();
  for (int tries = 12; tries > 0; --tries) {
    const engine::Vec2 place{chance.Range(-most.x, most.x), chance.Range(-most.y, most.y)};
    if (IsFree(place)) return place;
  }
  return std::nullopt;
}

bool GoldRain::IsFree(engine::Vec2 place) const {
  // As high as it bounces.
  constexpr engine::Vec2 below{70, 60}, above{70, 160};
  const auto inDisplay = [&](engine::Vec2 point) { return Object().ToWorld(engine::Vec3(point)).Flat(); };
  // Around a place at (0, 0) the box runs from (-70, -60) to (70, 160), converted to world
  // coordinates before it is compared. Without a ClearView any place is free.
  const engine::Rect way = engine::Rect::Between(inDisplay(place - below), inDisplay(place + above));
  const ClearView* view = ClearView::Instance();
  return !view || view->HiddenBy(way) == 0;
}

}  // namespace Corvane
