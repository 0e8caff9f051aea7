/*
 * Fits a canvas that lies on the screen and converts between screen pixels, the canvas's world and
 * an object's own space. A nested canvas takes its mode and camera from `Root`, so scale and
 * conversions agree throughout the tree. Activation fits first and then registers with
 * `Interface`.
 */
#include "engine/ui/canvas.h"

#include "engine/draw/window.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/interface.h"
#include "engine/ui/screen.h"

namespace engine {

void Canvas::Describe(Type<Canvas>& type) {
  // Whatever else its tree does while waking may ask for sizes.
  type.Order(-1000)
      .Field("worldCamera", &Canvas::worldCamera)
      .Field("inWorld", &Canvas::inWorld)
      .Field("sortingLayer", &Canvas::sortingLayer)
      .Field("sortingOrder", &Canvas::sortingOrder)
      .Field("overrideSorting", &Canvas::overrideSorting);
}

const Canvas& Canvas::Root() const {
  const Canvas* root = this;
  // The walk goes on to the top, so the last canvas found wins.
  for (const SceneObject* above = Object().Parent(); above; above = above->Parent())
    if (const Canvas* canvas = above->Get<Canvas>()) root = canvas;
  return *root;
}

Camera* Canvas::SeenBy() const {
  const Canvas& root = Root();
  return root.inWorld && !root.worldCamera ? Camera::Main() : root.worldCamera.Get();
}

float Canvas::ScaleFactor() const {
  if (Root().inWorld) return ToPixels().x.Length();
  return Window::Get().Detail();
}

Affine Canvas::ToPixels() const {
  const Camera* camera = SeenBy();
  // Without a camera the world is already in pixels, hence the identity.
  return camera ? camera->ToPixels(camera->PixelRect()) : Affine();
}

Vec2 Canvas::PointOn(const SceneObject& object, Vec2 screenPoint) {
  if (const Canvas* canvas = object.InParents<Canvas>(Inactive::Include))
    screenPoint = canvas->ToPixels().Inverse().Point(screenPoint);
  return object.ToLocal(Vec3(screenPoint)).Flat();
}

void Canvas::OnActivate() {
  Fit();
  Interface::Get().Add(*this);
}

void Canvas::OnDeactivate() { Interface::Get().Remove(*this); }

void Canvas::Fit() {
  if (!IsRoot() || inWorld) return;
  const Camera* camera = SeenBy();
  // A 3840 × 2160 screen at factor 2 gives 1920 × 1080 units. The scale below is then 2160 / 1080
  // = 2 without a camera, or 10 / 1080 with an orthographic size of 5.
  Vec2 screen = Screen::Size(), size = screen / ScaleFactor();
  Vec2 middle = camera ? camera->Object().Position().Flat() : screen / 2;
  Rectangle& rectangle = Object().GetOrAdd<Rectangle>();
  rectangle.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rectangle.SetPivot({0.5f, 0.5f});
  rectangle.SetSize(size);
  Object().SetLocalScale((camera ? 2 * camera->orthographicSize : screen.y) / size.y);
  if (Object().Position().Flat() != middle) Object().SetPosition(Vec3(middle, Object().Position().z));
}

}  // namespace engine
