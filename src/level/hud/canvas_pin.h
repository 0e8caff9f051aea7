#pragma once

#include <optional>

#include "engine/draw/camera.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Keeps something of the heads-up display over a point of the hotel, however the camera moves.
class CanvasPin : public engine::Component {
 public:
  static void Describe(engine::Type<CanvasPin>& type);

  /// Pins the element there, now and from now on. One that has no pin gets one.
  static CanvasPin& Pin(engine::SceneObject& element, engine::SceneObject& point);
  void Unpin() { pinnedTo = nullptr; }
  bool IsPinned() const { return bool(pinnedTo); }
  void UpdatePosition();
  /// Where it would be with that offset.
  engine::Vec2 PlaceAt(engine::Vec2 by) const;
  /// Where its point is seen in the display.
  engine::Vec2 Target() const;
  /// The same at its last move.
  engine::Vec2 Placed() const { return placed; }

  engine::Ref<engine::SceneObject> pinnedTo;
  engine::Ref<engine::Camera> srcCamera;  ///< Sees the hotel; the main one when none is set.
  engine::Ref<engine::Camera> dstCamera;  ///< Sees the display; that of `StageUI` when none is set.
  engine::Vec3 worldOffset;
  engine::Vec2 offset;                 ///< In the display, whatever the camera shows.
  std::optional<engine::Rect> within;  ///< In the display; it stays in there.

  void OnCreate() override;
  void OnActivate() override;
  void OnLateFrame() override;

 private:
  bool overScreen = false;  ///< Its canvas needs no camera, and so has the pixels of the screen for a world.
  engine::Vec2 placed;      ///< Where it was put last; it may be moved from there until its point moves.
};

}  // namespace Corvane
