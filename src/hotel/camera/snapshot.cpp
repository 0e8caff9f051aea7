/*
 * Draws what the camera on the same object sees into a new off-screen target, as large as the
 * image's rectangle in whole units, and gives it to the image as a sprite.
 */
#include "hotel/camera/snapshot.h"

#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/rectangle.h"

namespace Corvane {

void Snapshot::Describe(engine::Type<Snapshot>& type) {
  type.Field("image", &Snapshot::image).Call("Take", &Snapshot::Take);
}

void Snapshot::Take() {
  // Without graphics the image keeps what it had.
  if (!engine::Window::Get().HasGraphics()) return;
  const engine::Vec2 size = image->Object().InterfaceRectangle()->Size();
  const auto& camera = *Get<engine::Camera>();
  const auto picture = std::make_shared<engine::Target>(int(size.x), int(size.y));
  engine::Renderer::Get().DrawInto(*picture, camera, &camera.background);
  image->SetSprite(engine::Sprite::Of(picture));
}

}  // namespace Corvane
