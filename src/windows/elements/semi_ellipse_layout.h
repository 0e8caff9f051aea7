#pragma once

#include <vector>

#include "engine/ui/layout_group.h"

namespace Corvane {

/// Fans its children out over the upper half of an ellipse, from left to right, at equal angles.
class SemiEllipseLayout : public engine::LayoutGroup {
 public:
  static void Describe(engine::Type<SemiEllipseLayout>& type);

  float SemiMajorAxis = 0;  ///< Half its width.
  float SemiMinorAxis = 0;  ///< Its height.

  void Arrange(engine::Axis axis) override;

 protected:
  /// In degrees, one for each child; none leaves the children where they are.
  virtual std::vector<float> Angles(size_t children) const;
};

/// The same at angles that were chosen for each number of children, up to five.
class ManualSemiEllipseLayout : public SemiEllipseLayout {
 public:
 protected:
  std::vector<float> Angles(size_t children) const override;
};

}  // namespace Corvane
