#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/sorting_layer.h"

namespace engine {

/// Shows the graphics below it on the screen. The outermost canvas is sized by itself: whatever the window, it holds at
/// least the 1920 × 1080 units that everything is laid out for. One inside of another is drawn in its place among the
/// others, or by its own order when it overrides that.
class Canvas : public Component {
 public:
  static void Describe(Type<Canvas>& type);

  static constexpr Vec2 Layout{1920, 1080};

  Ref<Camera> worldCamera;  ///< Sees the canvas, which fills its view; without one it lies over the whole screen.
  bool inWorld = false;     ///< It stays at its place and size in the world, seen by its camera or the main one.
  SortingLayer sortingLayer;
  int sortingOrder = 0;  ///< Within the layer. Higher ones are drawn later, and touched first.
  bool overrideSorting = false;

  /// The outermost one, which decides how all of them are seen.
  const Canvas& Root() const;
  bool IsRoot() const { return &Root() == this; }
  /// The root's camera; none when its world is the screen itself, in pixels.
  Camera* SeenBy() const;
  /// Pixels of the screen for each unit of the layout.
  float ScaleFactor() const;
  /// From the world that the canvas lies in to the pixels of the screen.
  Affine ToPixels() const;

  /// A point of the screen in the space of an object of the interface.
  static Vec2 PointOn(const SceneObject& object, Vec2 screenPoint);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  friend class Interface;
  void Fit();
};

}  // namespace engine
