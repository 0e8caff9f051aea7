/*
 * Watches the waiting guests and switches between asking for a touch and resting. OnFrame decides
 * anew each frame whether to ask, and Ask sends the signals when that changes. A touch leads to
 * Comfort, which ends the asking, starts the rest, renews the orders of all ready guests and
 * starts one SendSmile routine for each.
 */
#include "level/guests/soother.h"

#include <utility>

#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"

namespace Corvane {

void Soother::Describe(engine::Type<Soother>& type) {
  type.Field("smile", &Soother::smile)
      .Field("rest", &Soother::rest)
      .Field("asks", &Soother::asks)
      .Field("rests", &Soother::rests)
      .Field("soothes", &Soother::soothes)
      .Call("IsAsking", &Soother::IsAsking)
      .Call("Soothe", &Soother::Soothe)
      .Call("Comfort", &Soother::Comfort);
}

void Soother::OnActivate() { engine::AtWork<Soother>::Add(*this); }

void Soother::OnDeactivate() {
  engine::AtWork<Soother>::Remove(*this);
  // Cleared directly and not through Ask, so the rests signal is not sent on the way out.
  isAsking = false;
}

static bool IsReady(const Guest& guest) { return guest.IsReady(); }

static bool IsWorried(const Guest& guest) { return guest.IsReady() && guest.order->GetSpeed() != Order::Speed::FAST; }

static bool IsFurious(const Guest& guest) {
  return guest.IsWaiting() && guest.IsReady() && guest.order->GetSpeed() == Order::Speed::SLOW;
}

/// Whoever is about to be served needs no comfort, but is not let down either. Once it asks, there is time to notice.
bool Soother::IsNeeded() const {
  constexpr double toNotice = 10;
  // It takes a furious guest to begin, but less to go on, so that the asking does not flicker. For
  // the first 10 seconds any ready guest keeps it up; after that, one must have left the fast
  // stage.
  const auto needsIt = !isAsking ? IsFurious : AskedFor() < toNotice ? IsReady : IsWorried;
  return engine::AtWork<Guest>::First(needsIt);
}

void Soother::OnFrame() {
  Ask(LevelController::Undecided() && restsUntil <= engine::Clock::Get().Time() && IsNeeded());
}

double Soother::AskedFor() const { return isAsking ? engine::Clock::Get().Time() - since : 0; }

void Soother::Ask(bool value) {
  // The exchange returns the old value, so a call that changes nothing leaves early. Without that,
  // OnFrame would reset since and send a signal every frame.
  if (std::exchange(isAsking, value) == value) return;
  since = engine::Clock::Get().Time();
  (value ? asks : rests).Invoke(Object());
}

void Soother::Soothe() {
  if (isAsking) Comfort();
}

void Soother::Comfort() {
  // Set for every call, even when it was not asking. Comforted at second 100 with a rest of 12, it
  // cannot ask again before 112.
  restsUntil = engine::Clock::Get().Time() + double(rest);
  Ask(false);
  soothes.Invoke(Object());
  for (Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsReady()) continue;
    // Whoever is served before the smile arrives has not waited in vain either.
    guest->order->Renew();
    Start(SendSmile(*guest));
  }
}

// The guest is held by a Ref and checked again after the wait, as both it and the smile may be
// gone by then.
engine::Routine Soother::SendSmile(engine::Ref<Guest> guest) {
  constexpr float flight = 0.6f;
  const engine::Ref<engine::SceneObject> flying = smile->Copy(&Object());
  const engine::SceneObject& head = guest->bubblePin ? *guest->bubblePin : guest->Object();
  // The target is read once, at the start; a guest who moves during the flight is not followed.
  engine::MoveTo(*flying, head.Position(), flight).Ease(engine::Easing::InOutQuad).Play();
  co_await engine::Seconds(flight);
  if (flying) flying->Destroy();
  // Whoever sets out meanwhile does not stop for it.
  if (guest && guest->IsReady()) guest->PlayEmote(Character::Emote::Happy);
}

}  // namespace Corvane
