#pragma once

#include "engine/describe/operation.h"
#include "engine/input/pointer.h"
#include "engine/scene/rectangle.h"

namespace engine {

class ScrollBar;

/// Moves a content that is larger than the window through which it is seen: it follows the finger, goes on by itself,
/// and springs back at its ends.
class ScrollView : public Component, public DragHandler, public ScrollHandler {
 public:
  static void Describe(Type<ScrollView>& type);

  Ref<Rectangle> content, viewport;  ///< Without a viewport of its own, the view's object is that.
  bool horizontal = false, vertical = true;
  bool inertia = true, elastic = true;

  /// Each from 0, left or at the bottom, to 1, right or at the top.
  Vec2 NormalizedPosition() const;
  void SetNormalizedPosition(Vec2 value);
  float VerticalPosition() const { return NormalizedPosition().y; }
  void SetVerticalPosition(float value) { SetNormalizedPosition({NormalizedPosition().x, value}); }
  float HorizontalPosition() const { return NormalizedPosition().x; }
  void SetHorizontalPosition(float value) { SetNormalizedPosition({value, NormalizedPosition().y}); }
  void StopMoving() { velocity = {}; }

  /// Told the normalised position, once in each frame in which the content has moved.
  Signal<Vec2> moved;

  void OnActivate() override;
  void OnDeactivate() override;
  void OnLateFrame() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 private:
  const Rectangle* View() const;
  /// The content's rectangle in the space of the viewport.
  Rect Bounds() const;
  /// How far the content must move, if it was shifted so, to leave no empty room at its ends.
  Vec2 Overshoot(Vec2 shift = {}) const;
  void Move(Vec2 shift);
  void Glide(float seconds);
  void ShowBars();
  void BarMoved(float);

  Ref<ScrollBar> horizontalBar, verticalBar;  ///< Hidden while there is nothing to scroll.
  float wheelStep = 120;

  bool dragging = false;
  Vec2 grip, start;  ///< Where the finger and the content were when the drag began.
  Vec2 velocity, lastPosition;
};

}  // namespace engine
