/*
 * Flies one icon to a balance and releases its share there. Play has to come before Fly, which
 * reads the target's position. The share is released either by Land or, if the icon is switched
 * off early, by OnDeactivate, so the balance does not stay short.
 */
#include "rewards/flying/flying_resource.h"

#include "engine/animation/animator.h"
#include "engine/base/random.h"
#include "engine/time/moves.h"
#include "sound/sound_manager.h"

namespace Corvane {

void FlyingResource::Describe(engine::Type<FlyingResource>& type) { type.Field("spinning", &FlyingResource::spinning); }

void FlyingResource::Play(IFlyingResourceTarget& flyTo, int share) {
  target = flyTo;
  amount = share;
}

void FlyingResource::Fly(float delay, float turn, float peakScale, FlyingResourceWay way) {
  constexpr float turningTime = 0.1f, growing = 0.4f;
  engine::SceneObject& icon = Object();
  icon.SetLocalScale(0);
  engine::Sequence scaling;
  scaling.Append(engine::ScaleTo(icon, peakScale, growing))
      .AppendInterval(FlightTime - 2 * growing)
      .Append(engine::ScaleTo(icon, 0, growing));
  const engine::Vec3 from = icon.Position(), to = target->Position();
  // Each has a way of its own.
  const float across = engine::Random::Get().Range(0.1f, 0.45f), up = engine::Random::Get().Range(0.6f, 1.0f);
  // Climbs first, then crosses: from (0, 0) to (10, 10) the bend lies at x 1 to 4.5 and y 6 to 10.
  const engine::Vec3 bend{engine::Lerp(from.x, to.x, across), engine::Lerp(from.y, to.y, up), to.z};
  const engine::Tween move = way == FlyingResourceWay::UpAndAcross
                                 ? engine::MoveAlong(icon, {bend, to}, engine::PathKind::Smooth, FlightTime)
                                 : engine::MoveTo(icon, to, FlightTime);
  engine::Sequence whole;
  whole.AppendCallback(this, &FlyingResource::TakeOff)
      .Append(move.Ease(engine::Easing::InOutQuad))
      .Join(engine::TurnTo(icon, turn, turningTime))
      .Join(scaling);
  if (spinning) whole.Join(engine::TurnLocalBy(*spinning, float(engine::Random::Get().Range(60, 360)), FlightTime));
  whole.AppendCallback(this, &FlyingResource::Land);
  flight = whole.Delay(delay).Play();
}

void FlyingResource::TakeOff() { Get<engine::Animator>()->SetBool("Fly", true); }

void FlyingResource::Land() {
  Get<engine::Animator>()->SetBool("Fly", false);
  Sound::Play(AudioEvent::ChestLootCounter);
  OnTargetReached();
}

void FlyingResource::OnTargetReached() {
  // Emptied before the release, so a later call hands over 0 and nothing is credited twice.
  const int share = std::exchange(amount, 0);
  if (target) target->Release(share);
}

void FlyingResource::OnDeactivate() {
  flight.Kill();
  OnTargetReached();
}

}  // namespace Corvane
