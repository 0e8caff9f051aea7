#pragma once

namespace engine {
class SceneObject;
}

namespace Corvane {

/// One tap on something, wherever it is seen just now.
class ClickHelper {
 public:
  /// The middle of its first area that can be touched, or else its place.
  static void ClickSceneObject(const engine::SceneObject& object);
  static void ClickScreenCenter();
  /// The middle of an element of the interface; nothing happens without one, or outside of a canvas.
  static void ClickRectTransform(const engine::SceneObject* element);
};

}  // namespace Corvane
