#pragma once

#include "engine/draw/camera.h"
#include "engine/scene/scene_singleton.h"
#include "engine/time/tween.h"
#include "hotel/camera/camera_config.h"

namespace Corvane {

class CameraInputManager;

/// The hotel's camera. It never shows anything beyond its outer bounds, springs back from their margins, and moves by
/// itself when the game wants to show something.
class BoundedCamera : public engine::SceneSingleton<BoundedCamera> {
 public:
  using Box = engine::Box;
  using Vec2 = engine::Vec2;
  using Vec3 = engine::Vec3;
  using Layer = CameraLayer;

  static void Describe(engine::Type<BoundedCamera>& type);

  CameraConfig& Config() { return *config; }
  CameraInputManager* InputManager() const { return inputManager.Get(); }
  engine::Camera& Camera() const { return *camera; }

  const Box& OuterBounds() const { return outerBounds; }
  const Box& OuterBoundsSampled() const { return outerBoundsSampled; }
  const Box& OuterSoftBounds() const { return outerSoftBounds; }
  const Box& OuterSoftBoundsSampled() const { return outerSoftBoundsSampled; }
  const Box& HotelBoundsSampled() const { return hotelBoundsSampled; }
  const Box& MenuBoundsSampled() const { return menuBoundsSampled; }
  // Half the size of the widest and the closest view, where it springs back from and where it ends.
  Vec3 MinHardZoomExtents() const { return WidestView(config->minHardZoom); }
  Vec3 MinSoftZoomBoundsExtents() const { return WidestView(config->minSoftZoom); }
  Vec3 MaxSoftZoomBoundsExtents() const { return outerBoundsSampled.extents / config->maxSoftZoom; }
  Vec3 MaxHardZoomBoundsExtents() const { return outerBoundsSampled.extents / config->maxHardZoom; }
  void SetZoomLimits(float minHard, float minSoft, float maxSoft, float maxHard);
  /// The layer begins at views larger than these parts of the outer bounds.
  void SetLayerMaxZoom(Layer layer, float x, float y);

  /// What it shows now.
  Box CameraBounds() const;
  float CurrentZoom() const { return outerBoundsSampled.extents.y / camera->orthographicSize; }
  Layer CurrentLayer() const;
  bool IsLayerVisible(Layer layer) const;
  /// Half the size of a view in the layer; 0 is its closest one, 1 its widest.
  Vec3 GetLayerZoomExtents(Layer layer, float rangeProgress) const;

  /// Shows the view that comes closest to the box.
  void SetBounds(const Box& bounds);
  /// Keeps the player's hands off while it moves, and afterwards until a move that allows control has ended.
  void AutoZoom(const Box& bounds, float time, bool allowControlAfterMove);
  /// `pivot` is the point of the view that stays where it is, from (0, 0) to (1, 1).
  void AutoZoomToLayer(Layer layer, Vec2 pivot, float time);
  void TryToStopCameraMoving();
  bool IsCameraMoving() const { return movingSeq.Playing(); }
  Box GetZoomedBounds(const Box& origin, float newOrthographicSize, Vec2 pivot) const;

  /// How deep the view is in the margins, from 0 to 1 at the hard limit; the sign leads back. `z` tells of the zoom.
  Vec3 GetRubberPowerCoefs() const;
  Vec3 RubberVelocity() const;
  void ReturnToSoftBounds();

  /// The largest view around the content that fits into `outer`.
  Box Sample(const Box& content, const Box& outer, float minOrthographicSize) const;
  /// The smallest view that shows all of the box.
  Box GetEnvelopedSampledBounds(const Box& parentBounds) const;
  /// Works everything out anew, after a change of the tuning or of the window.
  void Validate();

  void OnActivate() override { Validate(); }
  void OnFrame() override;

 protected:
  void Init() override;

 private:
  /// Shows at least a whole level.
  Vec3 WidestView(float zoom) const;
  void SetBoundsInternal(const Box& bounds);
  void LockInput();
  void UnlockInput();

  CameraConfig* config = nullptr;
  CameraConfig dummyTempConfig;  ///< Stands in where content sets none.
  engine::Ref<CameraInputManager> inputManager;
  engine::Ref<engine::Camera> camera;
  engine::Tween movingSeq;
  bool unlocksAfterMove = false;
  Box wanted;  ///< The view last asked for, which a window of another shape shows anew.
  Box outerBounds, outerBoundsSampled, outerSoftBounds, outerSoftBoundsSampled, hotelBoundsSampled, menuBoundsSampled;
  float aspect = 0;  ///< Of the window that all this was worked out for.
};

}  // namespace Corvane
