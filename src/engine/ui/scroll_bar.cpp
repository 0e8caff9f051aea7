/*
 * Turns a value from 0 to 1 into the handle's place on its track, and drags of the handle back
 * into the value. Along gives the finger's place as a fraction of the track, and grip remembers
 * where on the handle it took hold.
 */
#include "engine/ui/scroll_bar.h"

#include <algorithm>

#include "engine/ui/canvas.h"

namespace engine {

void ScrollBar::Describe(Type<ScrollBar>& type) {
  type.Base<Selectable>()
      .Field("vertical", &ScrollBar::vertical)
      .Field("handle", &ScrollBar::handle)
      .Field("value", &ScrollBar::value)
      .Field("part", &ScrollBar::part)
      .Field("changed", &ScrollBar::changed);
}

void ScrollBar::SetValue(float next, Notify notify) {
  next = std::clamp(next, 0.0f, 1.0f);
  // An unchanged value stops here, so listeners hear only of real changes.
  if (next == value) return;
  value = next;
  Show();
  if (notify == Notify::Yes) changed.Invoke(Object(), value);
}

void ScrollBar::SetPart(float next) {
  next = std::clamp(next, 0.05f, 1.0f);
  if (next == part) return;
  part = next;
  Show();
}

void ScrollBar::Show() {
  if (!handle) return;
  // The handle travels over what it leaves free: value 0.5 with part 0.2 puts it from 0.4 to 0.6.
  float start = value * (1 - part);
  if (vertical)
    handle->SetAnchors({0, start}, {1, start + part});
  else
    handle->SetAnchors({start, 0}, {start + part, 1});
}

float ScrollBar::Along(const PointerEvent& event) const {
  const Rectangle* track = Object().InterfaceRectangle();
  if (!track) return 0;
  Rect area = track->Local();
  Vec2 point = Canvas::PointOn(Object(), event.position);
  return vertical ? (point.y - area.y) / area.height : (point.x - area.x) / area.width;
}

void ScrollBar::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (!Pressed()) return;
  grip = Along(event) - value * (1 - part);
  // Beside the handle: it jumps under the finger.
  if (grip < 0 || grip > part) {
    // Held by its middle: a press at 0.9 with part 0.2 gives (0.9 - 0.1) / 0.8 = 1.
    grip = part / 2;
    OnDrag(event);
  }
}

void ScrollBar::OnDrag(PointerEvent& event) {
  // A handle that fills the track has nowhere to go, and 1 - part would divide by zero.
  if (Pressed() && part < 1) SetValue((Along(event) - grip) / (1 - part));
}

}  // namespace engine
