/*
 * Draws the `RigPlayer` on the same object in the world, its own colour multiplied by the tint.
 * Without a player it paints nothing and reports a default area.
 */
#include "engine/animation/rig_renderer.h"

#include "engine/draw/material_content.h"
#include "engine/draw/painter.h"

namespace engine {

void RigRenderer::Describe(Type<RigRenderer>& type) {
  type.Base<Renderable>().Field("color", &RigRenderer::color).Field("material", &RigRenderer::material);
}

Rect RigRenderer::Area() const {
  const RigPlayer* player = Get<RigPlayer>();
  return player ? player->Area() : Rect();
}

void RigRenderer::Paint(Painter& painter, const Affine& place, const Color& tint) {
  if (const RigPlayer* player = Get<RigPlayer>()) player->Draw(painter, place, {color * tint, material.get()});
}

}  // namespace engine
