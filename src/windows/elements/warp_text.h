#pragma once

#include "engine/animation/curve.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Bends the label on its object along a curve.
class WarpText : public engine::Component {
 public:
  static void Describe(engine::Type<WarpText>& type) {
    type.Field("vertexCurve", &WarpText::VertexCurve).Field("curveScale", &WarpText::CurveScale);
  }

  engine::Curve VertexCurve = engine::Curve::Through(waves);  ///< Over the label's width, from 0 to 1.
  float CurveScale = 1;                                       ///< Tens of units to each unit of the curve.

  void OnLateFrame() override;

 private:
  static constexpr engine::Vec2 waves[] = {{0, 0}, {0.25f, 2}, {0.5f, 0}, {0.75f, 2}, {1, 0}};
};

}  // namespace Corvane
