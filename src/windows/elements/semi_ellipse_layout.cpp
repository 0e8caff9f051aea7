/*
 * Places the children on the upper half of an ellipse around the middle of their parent. Arrange
 * asks the virtual Angles for the degrees and does the placing itself, so a derived class changes
 * the angles alone.
 */
#include "windows/elements/semi_ellipse_layout.h"

#include <cmath>
#include <numbers>

namespace Corvane {

using engine::Vec2;

void SemiEllipseLayout::Describe(engine::Type<SemiEllipseLayout>& type) {
  type.Base<LayoutGroup>()
      .Field("semiMajorAxis", &SemiEllipseLayout::SemiMajorAxis)
      .Field("semiMinorAxis", &SemiEllipseLayout::SemiMinorAxis);
}

std::vector<float> SemiEllipseLayout::Angles(size_t children) const {
  std::vector<float> angles;
  // Dividing by one more than the count keeps both ends free: three children stand at 45, 90 and
  // 135 degrees.
  for (size_t i = 1; i <= children; ++i) angles.push_back(180.0f * float(i) / float(children + 1));
  return angles;
}

std::vector<float> ManualSemiEllipseLayout::Angles(size_t children) const {
  static const std::vector<float> angles[] = {
      {}, {90}, {75, 105}, {65, 90, 115}, {55, 78, 102, 125}, {50, 71, 90, 109, 130}};
  // Six or more children get no angles, so Arrange moves none of them.
  return children < std::size(angles) ? angles[children] : std::vector<float>();
}

void SemiEllipseLayout::Arrange(engine::Axis axis) {
  if (axis == engine::Axis::X) return;  // Both at once, when the heights are settled too.
  const std::vector<engine::Rectangle*> items = Items();
  const std::vector<float> angles = Angles(items.size());
  for (size_t i = 0; i < angles.size(); ++i) {
    const float radians = angles[i] * std::numbers::pi_v<float> / 180;
    items[i]->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    items[i]->SetPivot({0.5f, 0.5f});
    // The minus sign makes small angles lie on the left: 75 degrees stands left of the top, 105
    // right of it.
    items[i]->SetAnchoredPosition({-SemiMajorAxis * std::cos(radians), SemiMinorAxis * std::sin(radians)});
  }
}

}  // namespace Corvane
