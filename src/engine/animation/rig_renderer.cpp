#include "engine/animation/rig_renderer.h"

#include "engine/draw/material_content.h"
#include "engine/draw/painter.h"

namespace engine {

void RigRenderer::Describe(Type<RigRenderer>& type) {
  type.Base<Renderable>().Field("color", &RigRenderer::color).Field("material", &RigRenderer::material);
}

Box RigRenderer::Bounds() const {
  const RigPlayer* player = Get<RigPlayer>();
  Rect around = Object().World().Around(player ? player->Area() : Rect());
  return {Vec3(around.Center(), Object().Depth()), Vec3(around.Size() / 2)};
}

void RigRenderer::Paint(Painter& painter, const Affine& place, const Color& tint) {
  if (const RigPlayer* player = Get<RigPlayer>()) player->Draw(painter, place, {color * tint, material.get()});
}

}  // namespace engine
