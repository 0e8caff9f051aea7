#pragma once

#include "engine/draw/camera.h"

namespace engine {

/// What the mouse does to a collider, told to all components of its object. Clicked is released over what was pressed.
enum class MouseMessage { Pressed, Dragged, Clicked, Released, Entered, Over, Left };

class MouseMessageHandler {
 public:
  virtual ~MouseMessageHandler() = default;
  virtual void OnMouseMessage(MouseMessage message) = 0;
};

/// Works out the messages of one mouse, real or made by code, from where it is and whether its button is down.
class MouseMessages {
 public:
  /// A collider's object, and the camera through which it was hit.
  struct Hit {
    Ref<SceneObject> target;
    Ref<Camera> camera;
    explicit operator bool() const { return target && camera; }
    bool operator==(const Hit&) const = default;
  };
  /// What the mouse hits at a point of the screen, whatever the interface shows there.
  static Hit At(Vec2 screenPoint);

  enum class Button { Pressed, Held, Up };
  void Send(const Hit& hit, Button button);

 private:
  Hit pressed, last;
};

}  // namespace engine
