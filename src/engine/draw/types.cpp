/*
 * Adds cameras, sprites, masks, sorting and particles to the given types in one call, which the
 * engine makes while it is being built.
 */
#include "engine/draw/types.h"

#include "engine/describe/assets.h"
#include "engine/draw/camera.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_mask.h"
#include "engine/draw/sprite_renderer.h"

namespace engine {

void RegisterDrawTypes(Types& types) {
  types.Add<Camera>();
  types.Add<SpriteRenderer>();
  types.Add<SpriteMask>();
  types.Add<SortingGroup>();
  types.Add<SortingLayers>();
  types.Add<ParticleSystem>();
}

}  // namespace engine
