#pragma once

#include "engine/ui/layout.h"

namespace engine {

/// Makes its object as large as what it holds.
class ContentSizeFitter : public Layout {
 public:
  static void Describe(Type<ContentSizeFitter>& type);

  enum class Fit { Free, Least, Preferred };
  Fit horizontal = Fit::Free, vertical = Fit::Free;

  bool Fits(Axis axis) const { return Of(axis) != Fit::Free; }
  float Length(Axis axis) const;
  void Arrange(Axis axis) override;
  bool SizesItself() const override { return true; }

 private:
  Fit Of(Axis axis) const { return axis == Axis::X ? horizontal : vertical; }
};

}  // namespace engine
