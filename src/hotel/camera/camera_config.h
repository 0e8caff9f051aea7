#pragma once

#include <array>

#include "values/inplaceable.h"

namespace Corvane {

/// How close the camera is, from the widest view to the closest.
enum class CameraLayer { General, Facade, Interior, Details };
inline constexpr std::array allCameraLayers = {CameraLayer::General, CameraLayer::Facade, CameraLayer::Interior,
                                               CameraLayer::Details};

/// The size of view at which each layer begins, in fractions of the outer bounds; the wider layer never begins at a
/// smaller one.
class LayerZoomConfigs {
 public:
  struct Range {
    engine::Vec2 Min, Max;
  };

  static void Describe(engine::Type<LayerZoomConfigs>& type);

  engine::Vec2 GetMinSizeMultiplier(CameraLayer layer) const { return layerMinSizeMultipliers[size_t(layer)]; }
  void SetMinSizeMultiplier(CameraLayer layer, float x, float y);
  /// The sizes of view at which the layer is the current one.
  Range GetLayerMultipliersRange(CameraLayer layer) const;
  void Validate();

 private:
  std::vector<engine::Vec2> layerMinSizeMultipliers = std::vector<engine::Vec2>(allCameraLayers.size());
};

/// The layer that a double tap leads to from each.
class LayerSwitchConfigs {
 public:
  static void Describe(engine::Type<LayerSwitchConfigs>& type);
  CameraLayer GetSwitchLayer(CameraLayer from) const { return switchLayerTargets[size_t(from)]; }
  void SetSwitchLayer(CameraLayer from, CameraLayer to) { switchLayerTargets[size_t(from)] = to; }

 private:
  std::vector<CameraLayer> switchLayerTargets = std::vector<CameraLayer>(allCameraLayers.size());
};

/// The tuning of a hotel's camera. A zoom of 1 shows the whole height of the outer bounds, one of 2 half of it.
class CameraConfig : public engine::Asset, public IValueProvider<CameraConfig*> {
 public:
  static void Describe(engine::Type<CameraConfig>& type);
  CameraConfig* Value() const override { return const_cast<CameraConfig*>(this); }
  void OnLoaded() override { layersZoomConfigs.Validate(); }

  engine::Box outerBounds{{}, {6, 3.5f, 0}};     ///< What the camera may ever show.
  engine::Box hotelBounds{{}, {0.5f, 0.5f, 0}};  ///< What a level shows.
  engine::Box menuBounds;                        ///< What is seen between levels; without a size, as much as may be.
  float minHardZoom = 1, minSoftZoom = 1.05f;    ///< Zoomed out; from between the two the view springs back.
  float maxSoftZoom = 2, maxHardZoom = 2.5f;     ///< Zoomed in.
  LayerZoomConfigs layersZoomConfigs;
  float softBoundsOffset = 1;                  ///< How wide the margin is from which the view springs back.
  engine::Vec3 rubberMaxVelocity{10, 10, 10};  ///< How fast it does.
};

}  // namespace Corvane
