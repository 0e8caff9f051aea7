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

void RigRenderer::Draw(Painter& painter) {
  if (const RigPlayer* player = Get<RigPlayer>()) player->Draw(painter, Object().World(), {color, material.get()});
}

}  // namespace engine
