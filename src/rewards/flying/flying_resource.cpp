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

void FlyingResource::Fly(float delay, float turn, float peakScale) {
  constexpr float turningTime = 0.1f, growing = 0.4f;
  engine::SceneObject& icon = Object();
  icon.SetLocalScale(0);
  engine::Sequence scaling;
  scaling.Append(engine::ScaleTo(icon, peakScale, growing))
      .AppendInterval(FlightTime - 2 * growing)
      .Append(engine::ScaleTo(icon, 0, growing));
  engine::Sequence way;
  way.AppendCallback(this, &FlyingResource::TakeOff)
      .Append(engine::MoveTo(icon, target->Position(), FlightTime).Ease(engine::Easing::InOutQuad))
      .Join(engine::TurnTo(icon, turn, turningTime))
      .Join(scaling);
  if (spinning) way.Join(engine::TurnLocalBy(*spinning, float(engine::Random::Get().Range(60, 360)), FlightTime));
  way.AppendCallback(this, &FlyingResource::Land);
  flight = way.Delay(delay).Play();
}

void FlyingResource::TakeOff() { Get<engine::Animator>()->SetBool("Fly", true); }

void FlyingResource::Land() {
  Get<engine::Animator>()->SetBool("Fly", false);
  Sound::Play(AudioEvent::ChestLootCounter);
  OnTargetReached();
}

void FlyingResource::OnTargetReached() {
  const int share = std::exchange(amount, 0);
  if (target) target->Release(share);
}

void FlyingResource::OnDeactivate() {
  flight.Kill();
  OnTargetReached();
}

}  // namespace Corvane
