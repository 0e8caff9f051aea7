#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {

enum class PointerButton { Left, Right, Middle };

/// What lies under a point of the screen.
struct RaycastHit {
  Ref<SceneObject> object;
  Ref<Component> part;  ///< The graphic or collider itself.

  explicit operator bool() const { return bool(object); }
  /// Interface graphics have a rectangle, things of the scene have none.
  bool OnInterface() const { return object && object->InterfaceRectangle(); }
};

/// What handlers are told of a pointer: the mouse, a finger, or a tap made by code. Points are pixels of the screen
/// from its lower left corner, y upwards.
struct PointerEvent {
  static constexpr int Mouse = -1;

  int pointer = Mouse;  ///< `Mouse`, or the number of a finger from 0 on.
  PointerButton button = PointerButton::Left;
  Vec2 position{};
  Vec2 pressPosition{};
  Vec2 delta{};           ///< Since the last event of this pointer.
  Vec2 scroll{};          ///< Wheel steps: up and right are positive.
  RaycastHit hit{};       ///< What lies under the pointer now.
  RaycastHit pressHit{};  ///< What lay under it when it was pressed.
  bool dragging = false;  ///< It has moved too far for a click.
};

// What a component implements to be told of pointers. An event goes to the nearest object, from the one that was hit
// upwards, with a component at work that handles events of this kind.

class PointerEnterHandler {
 public:
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};

class PointerExitHandler {
 public:
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(PointerEvent& event) = 0;
};

class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(PointerEvent& event) = 0;
};

/// Goes to the object that took the press, wherever the pointer is by then.
class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(PointerEvent& event) = 0;
};

/// Pressed and released over the same object, without a drag between.
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;
};

/// The three of a drag go together to the object that the press began on.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent& event) = 0;
  virtual void OnEndDrag(PointerEvent&) {}
};

class ScrollHandler {
 public:
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(PointerEvent& event) = 0;
};

/// Finds what lies under a point of the screen: one for the interface, one for colliders.
class Raycaster {
 public:
  virtual ~Raycaster() = default;
  /// Adds its hits, front-most first.
  virtual void Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) = 0;
};

}  // namespace engine
