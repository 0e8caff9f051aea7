#pragma once

#include "engine/base/math.h"

namespace engine {
class Camera;
}

namespace Corvane {

/// Presses the screen like a finger, and shows for a moment where.
class MouseClickEmulator {
 public:
  static void EmulateClickScreenSpace(engine::Vec2 point);
  /// What the camera shows at that place; nothing happens without one.
  static void EmulateClickWorldSpace(const engine::Vec3& position, const engine::Camera* camera);

  static inline double LastTime = 0;  ///< In real seconds.
};

/// A press and a click for whoever hears of pointers under the point.
class CanvasClicker {
 public:
  /// False when it was nothing of the interface.
  static bool EmulateClick(engine::Vec2 point);
};

/// What the mouse does to a collider while it is pressed and let go there.
class WorldClicker {
 public:
  static void EmulateClick(engine::Vec2 point);
};

}  // namespace Corvane
