#include "hotel/camera/camera_config.h"

#include <gtest/gtest.h>

namespace Corvane {
namespace {

using enum CameraLayer;
using engine::Vec2;
using Sizes = std::array<Vec2, 4>;

Sizes SizesOf(const LayerZoomConfigs& zooms) {
  Sizes sizes;
  for (CameraLayer layer : allCameraLayers) sizes[size_t(layer)] = zooms.GetMinSizeMultiplier(layer);
  return sizes;
}

TEST(CameraConfig, WiderLayersNeverBeginAtSmallerViews) {
  LayerZoomConfigs zooms;
  // From the closest to the widest, so that nothing is raised on the way.
  zooms.SetMinSizeMultiplier(General, 0.9f, 0.9f);
  zooms.SetMinSizeMultiplier(Facade, 0.5f, 0.5f);
  zooms.SetMinSizeMultiplier(Interior, 0.3f, 0.3f);
  zooms.SetMinSizeMultiplier(Details, 0.1f, 0.1f);
  zooms.SetMinSizeMultiplier(Interior, 0.7f, 0.1f);
  EXPECT_EQ(SizesOf(zooms), (Sizes{{{0.9f, 0.9f}, {0.7f, 0.5f}, {0.7f, 0.1f}, {0.1f, 0.1f}}}));
  EXPECT_EQ(zooms.GetLayerMultipliersRange(Interior).Max, (Vec2{0.7f, 0.5f}));
  EXPECT_EQ(zooms.GetLayerMultipliersRange(General).Max, (Vec2{1, 1}));

  // One pass: what was raised is not carried on to the layer before.
  LayerZoomConfigs raised;
  raised.SetMinSizeMultiplier(General, 0.2f, 0.2f);
  raised.SetMinSizeMultiplier(Interior, 0.6f, 0.6f);
  EXPECT_EQ(SizesOf(raised), (Sizes{{{0.2f, 0.2f}, {0.6f, 0.6f}, {0.6f, 0.6f}, {0, 0}}}));
}

}  // namespace
}  // namespace Corvane
