/*
 * Turns what is to be tapped into a point for MouseClickEmulator: a world position with the camera
 * for things in the scene, screen pixels for the interface.
 */
#include "bot/taps/click_helper.h"

#include "bot/taps/mouse_click_emulator.h"
#include "engine/collision/collider.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "hotel/camera/bounded_camera.h"

namespace Corvane {

void ClickHelper::ClickSceneObject(const engine::SceneObject& object) {
  const engine::Collider* area = nullptr;
  object.Each<engine::Collider>(engine::Inactive::Skip, [&](const engine::Collider& one) {
    // The first active collider wins, and its centre is tapped; without one the object's own
    // position has to do.
    if (!area && one.ActiveAndEnabled()) area = &one;
  });
  const BoundedCamera* camera = BoundedCamera::Instance();
  MouseClickEmulator::EmulateClickWorldSpace(area ? area->Bounds().center : object.Position(),
                                             camera ? &camera->Camera() : nullptr);
}

void ClickHelper::ClickScreenCenter() {
  const engine::Vec2 size = engine::Screen::Size();
  // Rounded down to a whole pixel: a height of 1081 gives 540.
  MouseClickEmulator::EmulateClickScreenSpace({std::floor(size.x / 2), std::floor(size.y / 2)});
}

void ClickHelper::ClickRectTransform(const engine::SceneObject* element) {
  const engine::Rectangle* rectangle = element ? element->InterfaceRectangle() : nullptr;
  const engine::Canvas* canvas = element ? element->InParents<engine::Canvas>() : nullptr;
  // A null element, or one without rectangle or canvas, gets no click and raises no error.
  if (rectangle && canvas)
    MouseClickEmulator::EmulateClickScreenSpace(canvas->ToPixels().Point(rectangle->WorldBounds().Center()));
}

}  // namespace Corvane
