/*
 * Draws the `RigPlayer` on the same object with the graphic's tint and material in use; without a
 * player nothing is painted.
 */
#include "engine/animation/rig_graphic.h"

#include "engine/animation/rig_player.h"
#include "engine/draw/painter.h"

namespace engine {

void RigGraphic::Describe(Type<RigGraphic>& type) { type.Base<Graphic>(); }

void RigGraphic::Paint(Painter& painter, const Affine& place, const Color& tint) {
  if (const RigPlayer* player = Get<RigPlayer>()) player->Draw(painter, place, {tint, UsedMaterial()});
}

}  // namespace engine
