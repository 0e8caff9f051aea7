#pragma once

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"

namespace Corvane {

/// Marks a place that was pressed by code, for a moment of real time.
class ClickView : public engine::Component {
 public:
  static void Describe(engine::Type<ClickView>& type);

  /// In units of its canvas, from the lower left corner.
  void SetPosition(engine::Vec2 position);

  void OnActivate() override;
  void OnFrame() override;

 private:
  float time = 0.5f;
  engine::Ref<engine::Image> image;
  engine::Curve alphaCurve, scaleCurve;
  double startTime = 0;
};

/// Lays the markers over everything else. Those that have faded are used again.
class MouseClickVisualizer {
 public:
  static void CreateVisualization(engine::Vec2 screenPoint);
};

}  // namespace Corvane
