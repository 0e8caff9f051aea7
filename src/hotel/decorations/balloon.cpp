#include "hotel/decorations/balloon.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/time/moves.h"

namespace Corvane {

using engine::Random;
using engine::Sequence;
using engine::Vec2;

void Balloon::Scalotator::Describe(engine::Type<Scalotator>& type) {
  type.Field("target", &Scalotator::target)
      .Field("rotDelta", &Scalotator::rotDelta)
      .Field("scaleDelta", &Scalotator::scaleDelta)
      .Field("speed", &Scalotator::speed);
}

void Balloon::Scalotator::Begin() {
  if (!target) return;
  centerRot = target->Rotation();
  centerScale = target->LocalScale();
  Scale();
  Turn();
}

void Balloon::Scalotator::Scale() {
  const Vec2 r{Random::Get().Range(-1.0f, 1.0f), Random::Get().Range(-1.0f, 1.0f)};
  const Vec2 goal{centerScale.x + scaleDelta.x * r.x, centerScale.y + scaleDelta.y * r.y};
  scaleSeq = Sequence();
  scaleSeq.Append(ScaleTo(*target, goal, std::max(std::abs(r.x), std::abs(r.y)) * speed));
  scaleSeq.AppendCallback(target.Get(), [this] { Scale(); });
  scaleSeq.Play();
}

void Balloon::Scalotator::Turn() {
  const float r = Random::Get().Range(-1.0f, 1.0f);
  rotSeq = Sequence();
  rotSeq.Append(TurnTo(*target, centerRot + rotDelta * r, std::abs(r) * speed));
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
