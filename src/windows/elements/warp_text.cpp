/*
 * Lifts and turns each visible letter in every late frame so that the line of text follows the
 * curve.
 */
#include "windows/elements/warp_text.h"

#include <cmath>
#include <numbers>

namespace Corvane {

using engine::Affine;
using engine::Vec2;

void WarpText::OnLateFrame() {
  engine::TextLayout& layout = Needed(Get<engine::Text>()).Laid();
  const engine::Rect bounds = layout.Bounds();
  const auto height = [this](float part) { return VertexCurve.At(part) * CurveScale * 10; };
  constexpr float aLittle = 0.0001f;
  for (engine::TextCharacter& letter : layout.Characters()) {
    if (!letter.visible) continue;
    const Vec2 foot{letter.box.Center().x, letter.baseline};
    const float part = (foot.x - bounds.x) / bounds.width, up = height(part);
    // A second point slightly further right gives the slope; rise and run are both in the label's
    // units, so the arctangent is the angle to turn by.
    const float slope = (height(part + aLittle) - up) / (aLittle * bounds.width);
    const float degrees = std::atan(slope) * 180 / std::numbers::pi_v<float>;
    // Read from the right: the foot goes to the origin, then the letter is turned and set at its
    // lifted place, so it turns about its foot.
    letter.bend = Affine::Of(foot + Vec2{0, up}, degrees, {1, 1}) * Affine::Of(-foot, 0, {1, 1});
  }
}

}  // namespace Corvane
