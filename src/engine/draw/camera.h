#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// Looks at the world from its object's place. All it answers is also true in runs that draw nothing, and while its
/// object is inactive. Screen points are pixels from the lower left corner; viewport points go from 0 to 1.
class Camera : public Component {
 public:
  static void Describe(Type<Camera>& type);

  float orthographicSize = 540;  ///< Half the height of what it sees, in units of the world.
  Rect viewport{0, 0, 1, 1};     ///< The part of the screen that it fills.
  bool clears = true;            ///< Begins with its background instead of drawing over what is there.
  Color background{0, 0, 0, 1};
  int cullingMask = ~0;  ///< A bit for each object layer that it shows.
  int eventMask = ~0;    ///< A bit for each object layer that may be touched through it.
  int order = 0;         ///< Higher ones draw later.

  float Aspect() const;
  Rect PixelRect() const;
  float PixelWidth() const { return PixelRect().width; }
  float PixelHeight() const { return PixelRect().height; }
  /// What it sees, upright in the world.
  Rect View() const;

  /// Depths are passed on as they are.
  Vec3 WorldToViewport(const Vec3& point) const;
  Vec3 ViewportToWorld(const Vec3& point) const;
  Vec3 WorldToScreen(const Vec3& point) const;
  Vec3 ScreenToWorld(const Vec3& point) const;
  Vec3 ViewportToScreen(const Vec3& point) const;
  Vec3 ScreenToViewport(const Vec3& point) const;
  /// Without a camera the point is on the screen already.
  static Vec3 ToScreen(const Camera* camera, const Vec3& point) {
    return camera ? camera->WorldToScreen(point) : point;
  }

  /// The first one at work whose object has the tag "MainCamera"; null if there is none.
  static Camera* Main();
  /// Those at work, in the order in which they draw.
  static const std::vector<Camera*>& All();

  /// From the world to the pixels in which its view is drawn.
  Affine ToPixels(const Rect& pixels) const;

  void OnActivate() override;
  void OnDeactivate() override;
};

}  // namespace engine
