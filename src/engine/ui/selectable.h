#pragma once

#include "engine/input/pointer.h"
#include "engine/ui/canvas_part.h"
#include "engine/ui/graphic.h"

namespace engine {

class Sprite;

/// Whether a value set by code is told to the listeners.
enum class Notify { Yes, No };

/// Base of what can be pressed. It gives way under the finger and springs back, which only shows: layouts, touches and
/// other movements of the object are not disturbed.
class Selectable : public Component, public CanvasPart, public PointerDownHandler, public PointerUpHandler {
 public:
  static void Describe(Type<Selectable>& type);

  bool interactable = true;
  Ref<Graphic> targetGraphic;  ///< What shows the states; its own graphic if none is named.

  /// It is at work, interactable, and so are all groups around it.
  bool Usable() const;
  bool Pressed() const { return pressed; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnDeactivate() override;
  void Shape(Appearance& appearance) const override;
  void ShapeBelow(Appearance& appearance) const override;

 protected:
  void Release();
  Graphic* Target() const;

 private:
  /// How deep it is pressed now, from 0 to 1; it swings a little below 0 after its release.
  float Depth() const;

  const Sprite* pressedSprite = nullptr;
  const Sprite* disabledSprite = nullptr;
  float disabledAlpha = 0.5f;  ///< For a disabled look without a sprite of its own.
  Vec2 pressedShift;           ///< How far what is on it moves with the pressed picture.
  float squash = 0.06f;

  bool pressed = false;
  double since = -1;  ///< When it was pressed or released.
};

}  // namespace engine
