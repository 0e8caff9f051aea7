/*
 * Turns points of the world into viewport and screen points and back, through one affine map that
 * ToPixels builds from the object's place, its turn and orthographicSize. The viewport conversions
 * apply that map to a rectangle one unit high and Aspect() wide, and the screen conversions go by
 * way of the viewport. While active, a camera is entered with the renderer, whose list All and
 * Main read.
 */
#include "engine/draw/camera.h"

#include "engine/draw/renderer.h"
#include "engine/draw/window.h"

namespace engine {

void Camera::Describe(Type<Camera>& type) {
  type.Field("orthographicSize", &Camera::orthographicSize)
      .Field("viewport", &Camera::viewport)
      .Field("clears", &Camera::clears)
      .Field("background", &Camera::background)
      .Field("cullingMask", &Camera::cullingMask)
      .Field("eventMask", &Camera::eventMask)
      .Field("order", &Camera::order);
}

Rect Camera::PixelRect() const {
  Vec2 screen{float(Window::Get().Width()), float(Window::Get().Height())};
  return {viewport.x * screen.x, viewport.y * screen.y, viewport.width * screen.x, viewport.height * screen.y};
}

float Camera::Aspect() const {
  Rect pixels = PixelRect();
  // Without a height the ratio is 1, which spares the division by zero.
  return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

Affine Camera::ToPixels(const Rect& pixels) const {
  // Height alone sets the scale: a size of 540 on 1080 pixels gives 1, and a wider rectangle only
  // shows more at the sides.
  float scale = pixels.height / (2 * orthographicSize);
  // The object's own scale is left out, so scaling it does not zoom.
  Affine toCamera = Affine::Of(Object().World().origin, Object().Rotation(), {1, 1}).Inverse();
  return Affine{{scale, 0}, {0, scale}, pixels.Center()} * toCamera;
}

Rect Camera::View() const {
  const Rect whole{0, 0, Aspect(), 1};
  return ToPixels(whole).Inverse().Around(whole);
}

Vec3 Camera::WorldToViewport(const Vec3& point) const {
  Vec2 at = ToPixels({0, 0, Aspect(), 1}).Point(point.Flat());
  return {at.x / Aspect(), at.y, point.z};
}

Vec3 Camera::ViewportToWorld(const Vec3& point) const {
  return Vec3(ToPixels({0, 0, Aspect(), 1}).Inverse().Point({point.x * Aspect(), point.y}), point.z);
}

Vec3 Camera::ViewportToScreen(const Vec3& point) const {
  Rect pixels = PixelRect();
  return {pixels.x + point.x * pixels.width, pixels.y + point.y * pixels.height, point.z};
}

Vec3 Camera::ScreenToViewport(const Vec3& point) const {
  Rect pixels = PixelRect();
  return {(point.x - pixels.x) / pixels.width, (point.y - pixels.y) / pixels.height, point.z};
}

Vec3 Camera::WorldToScreen(const Vec3& point) const { return ViewportToScreen(WorldToViewport(point)); }
Vec3 Camera::ScreenToWorld(const Vec3& point) const { return ViewportToWorld(ScreenToViewport(point)); }

Camera* Camera::Main() {
  for (Camera* camera : All())
    if (camera->Object().tag == "MainCamera") return camera;
  return nullptr;
}

const std::vector<Camera*>& Camera::All() { return Renderer::Get().Cameras(); }

void Camera::OnActivate() { Renderer::Get().Add(*this); }
void Camera::OnDeactivate() { Renderer::Get().Remove(*this); }

}  // namespace engine
