/*
 * Each swaying part runs two endless loops, one for size and one for rotation. A step picks a
 * random goal around the values stored in Begin, plays a sequence towards it, and the callback at
 * its end starts the next step.
 */
#include "hotel/decorations/balloon.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/time/moves.h"

namespace Corvane {

using engine::Random;
using engine::Sequence;
using engine::Vec2;
using engine::Vec3;

/// How far it goes along or about each axis. The one that leads into the picture is not seen, but takes its time, too.
static Vec3 AnyWay() {
  Random& random = Random::Get();
  return {random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f)};
}

static float Longest(const Vec3& way) { return std::max({std::abs(way.x), std::abs(way.y), std::abs(way.z)}); }

void Balloon::Scalotator::Describe(engine::Type<Scalotator>& type) {
  type.Field("target", &Scalotator::target)
      .Field("rotDelta", &Scalotator::rotDelta)
      .Field("scaleDelta", &Scalotator::scaleDelta)
      .Field("speed", &Scalotator::speed);
}

void Balloon::Scalotator::Begin() {
  if (!target) return;
  // The centres are stored before the first step, because goals are offsets from them; measured
  // from the current state instead, the part would wander off.
  centerRot = target->Rotation();
  centerScale = target->LocalScale();
  Scale();
  Turn();
}

void Balloon::Scalotator::Scale() {
  const Vec3 r = AnyWay();
  const Vec2 goal{centerScale.x + scaleDelta.x * r.x, centerScale.y + scaleDelta.y * r.y};
  scaleSeq = Sequence();
  // The longest of the three random numbers sets the time: 0.2, -0.5 and 0.9 at speed 3 take 2.7
  // seconds, though the third does not change the size.
  scaleSeq.Append(ScaleTo(*target, goal, Longest(r) * speed));
  scaleSeq.AppendCallback(target.Get(), [this] { Scale(); });
  scaleSeq.Play();
}

void Balloon::Scalotator::Turn() {
  const Vec3 r = AnyWay();
  rotSeq = Sequence();
  rotSeq.Append(TurnTo(*target, centerRot + rotDelta * r.z, Longest(r) * speed));
  rotSeq.AppendCallback(target.Get(), [this] { Turn(); });
  rotSeq.Play();
}

void Balloon::Describe(engine::Type<Balloon>& type) {
  type.Field("rope", &Balloon::rope).Field("loon", &Balloon::loon);
}

void Balloon::OnStart() {
  rope.Begin();
  loon.Begin();
}

}  // namespace Corvane
