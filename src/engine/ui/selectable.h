#pragma once

#include "engine/input/pointer.h"
#include "engine/ui/canvas_part.h"
#include "engine/ui/graphic.h"

namespace engine {

class Sprite;

/// Whether a value set by code is told to the listeners.
enum class Notify { Yes, No };

/// Base of what can be pressed. It rises a little towards a mouse, gives way under the finger and springs back, which
/// only shows: layouts, touches and other movements of the object are not disturbed.
class Selectable : public Component,
                   public CanvasPart,
                   public PointerEnterHandler,
                   public PointerExitHandler,
                   public PointerDownHandler,
                   public PointerUpHandler {
 public:
  static void Describe(Type<Selectable>& type);

  bool interactable = true;
  Ref<Graphic> targetGraphic;  ///< What shows the states; its own graphic if none is named.

  /// It is at work, interactable, and so are all groups around it.
  bool Usable() const;
  /// The finger that presses it is still on it: let go now, it would count.
  bool Pressed() const { return pressed; }

  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnDeactivate() override;
  void Shape(Appearance& appearance) const override;
  void ShapeBelow(Appearance& appearance) const override;

 protected:
  /// Whether the click counts; the press is over then.
  bool TakesClick(const PointerEvent& event);
  Graphic* Target() const;

 private:
  bool Takes(const PointerEvent& event) const { return event.button == PointerButton::Left && Usable(); }
  void Release();
  /// How deep it is pressed now, from 0 to 1; it swings a little below 0 after its release.
  float Depth() const;
  /// How far it has risen towards the mouse, from 0 to 1.
  float Height() const;
  void Press(bool down);

  const Sprite* pressedSprite = nullptr;
  const Sprite* disabledSprite = nullptr;
  float disabledAlpha = 0.5f;  ///< For a disabled look without a sprite of its own.
  Vec2 pressedShift;           ///< How far what is on it moves with the pressed picture.
  float squash = 0.06f;

  bool held = false, pressed = false, hovered = false;
  double since = -1;         ///< When it was pressed or released.
  double hoveredSince = -1;  ///< When the mouse came or left.
};

}  // namespace engine
