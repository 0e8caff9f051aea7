/*
 * Connects a component of the world with whoever draws it. Activation enters it with the Renderer,
 * which calls Paint, unless its object or one above has a rectangle; then Draw leads to the same
 * Paint with an Appearance.
 */
#include "engine/draw/renderable.h"

#include "engine/draw/renderer.h"

namespace engine {

void Renderable::Describe(Type<Renderable>& type) {
  type.Field("sortingLayer", &Renderable::sortingLayer)
      .Field("order", &Renderable::order)
      .Field("mask", &Renderable::mask);
}

// At y 3 and depth 2 the distance is 5, so it is drawn before one at y 4 and depth 0.
float DistanceOf(const SceneObject& object) { return object.World().origin.y + object.Depth(); }

static bool IsOnCanvas(const SceneObject& object) {
  for (const SceneObject* one = &object; one; one = one->Parent())
    if (one->InterfaceRectangle()) return true;
  return false;
}

Box Renderable::Bounds() const {
  const Rect around = Object().World().Around(Area());
  return {Vec3(around.Center(), Object().Depth()), Vec3(around.Size() / 2)};
}

void Renderable::Draw(Painter& painter, const Appearance& appearance) {
  if (appearance.alpha > 0) Paint(painter, appearance.Place(Object().World()), Color{}.WithAlpha(appearance.alpha));
}

void Renderable::OnActivate() {
  if (!IsOnCanvas(Object())) Renderer::Get().Add(*this);
}
// Parts of a canvas get here too; their index is still -1, so Remove passes them over.
void Renderable::OnDeactivate() { Renderer::Get().Remove(*this); }

}  // namespace engine
