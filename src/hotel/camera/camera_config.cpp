/*
 * Binds the camera's tuning to content and answers where each zoom layer lies. A layer stores only
 * the size at which it begins; its upper end is the entry of the next wider layer, so the list has
 * to follow the order of CameraLayer.
 */
#include "hotel/camera/camera_config.h"

#include <algorithm>

namespace Corvane {

using engine::Vec2;

void LayerZoomConfigs::Describe(engine::Type<LayerZoomConfigs>& type) {
  type.Field("minSizes", &LayerZoomConfigs::layerMinSizeMultipliers);
}

void LayerZoomConfigs::SetMinSizeMultiplier(CameraLayer layer, float x, float y) {
  layerMinSizeMultipliers[size_t(layer)] = {x, y};
  Validate();
}

LayerZoomConfigs::Range LayerZoomConfigs::GetLayerMultipliersRange(CameraLayer layer) const {
  // With sizes of 0.8, 0.5 and 0.2 for the first three layers, Interior reaches from 0.2 to 0.5
  // and General from 0.8 to 1.
  Vec2 max = layer == CameraLayer::General ? Vec2{1, 1} : layerMinSizeMultipliers[size_t(layer) - 1];
  return {GetMinSizeMultiplier(layer), max};
}

void LayerZoomConfigs::Validate() {
  auto& sizes = layerMinSizeMultipliers;
  // The getters index by layer without a check, so there must be an entry for each; added ones are
  // 0.
  sizes.resize(allCameraLayers.size());
  for (size_t i = 1; i < sizes.size(); ++i)
    sizes[i - 1] = {std::max(sizes[i - 1].x, sizes[i].x), std::max(sizes[i - 1].y, sizes[i].y)};
}

// Untouched, each target is General, the first value of the enum.
void LayerSwitchConfigs::Describe(engine::Type<LayerSwitchConfigs>& type) {
  type.Field("targets", &LayerSwitchConfigs::switchLayerTargets);
}

void CameraConfig::Describe(engine::Type<CameraConfig>& type) {
  type.Field("outerBounds", &CameraConfig::outerBounds)
      .Field("hotelBounds", &CameraConfig::hotelBounds)
      .Field("menuBounds", &CameraConfig::menuBounds)
      .Field("minHardZoom", &CameraConfig::minHardZoom)
      .Field("minSoftZoom", &CameraConfig::minSoftZoom)
      .Field("maxSoftZoom", &CameraConfig::maxSoftZoom)
      .Field("maxHardZoom", &CameraConfig::maxHardZoom)
      .Field("layers", &CameraConfig::layersZoomConfigs)
      .Field("softBoundsOffset", &CameraConfig::softBoundsOffset)
      .Field("rubberMaxVelocity", &CameraConfig::rubberMaxVelocity);
}

}  // namespace Corvane
