#pragma once

#include "engine/describe/operation.h"
#include "engine/ui/selectable.h"

namespace engine {

/// A track with a handle that shows, and moves, what part of something longer is seen.
class ScrollBar : public Selectable, public DragHandler {
 public:
  static void Describe(Type<ScrollBar>& type);

  /// 0 is left or at the bottom, 1 right or at the top.
  float Value() const { return value; }
  void SetValue(float value, Notify notify = Notify::Yes);
  /// The part that is seen: the length of the handle on the track.
  void SetPart(float value);

  Signal<float> changed;

  void OnActivate() override { Show(); }
  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;

 private:
  void Show();
  /// Where the point lies along the track, from 0 to 1.
  float Along(const PointerEvent& event) const;

  bool vertical = false;
  Ref<Rectangle> handle;
  float value = 0, part = 0.2f;
  float grip = 0;  ///< Where the handle was taken, counted from its lower end.
};

}  // namespace engine
