/*
 * Finds the object whose collider lies under a screen point, and works out messages from how that
 * changes between calls. Send remembers the hit that was pressed, which hears of drags and release
 * wherever the mouse is by then, and the last hit, for entering and leaving.
 */
#include "engine/input/mouse_messages.h"

#include "engine/collision/colliders.h"
#include "engine/scene/tell.h"

namespace engine {

MouseMessages::Hit MouseMessages::At(Vec2 screenPoint) {
  Hit hit;
  for (Camera* camera : Camera::All()) {
    if (!camera->eventMask || !camera->PixelRect().Contains(screenPoint)) continue;
    Vec2 point = camera->ScreenToWorld(Vec3(screenPoint)).Flat();
    std::vector<Collider*> found = Colliders::Get().At(point, camera->cullingMask & camera->eventMask);
    // Later cameras win: a hit replaces an earlier one, and a camera that clears drops it even
    // when it hits nothing itself.
    if (!found.empty())
      hit = {found.front()->Object(), *camera};
    else if (camera->clears)
      hit = {};
  }
  return hit;
}

void MouseMessages::Send(const Hit& hit, Button button) {
  auto tell = [](const Hit& to, MouseMessage message) {
    if (to) Tell<MouseMessageHandler>(*to.target, [&](auto& handler) { handler.OnMouseMessage(message); });
  };
  if (button == Button::Pressed) {
    if (hit) pressed = hit;
    tell(hit, MouseMessage::Pressed);
  } else if (button == Button::Held) {
    tell(pressed, MouseMessage::Dragged);
  } else if (pressed) {
    const Hit released = std::exchange(pressed, {});
    // The camera must match too: the same object hit through another one is released but not
    // clicked.
    if (hit == released) tell(released, MouseMessage::Clicked);
    tell(released, MouseMessage::Released);
  }
  if (!(hit == last)) {
    tell(last, MouseMessage::Left);
    tell(hit, MouseMessage::Entered);
  }
  last = hit;
  tell(hit, MouseMessage::Over);
}

}  // namespace engine
