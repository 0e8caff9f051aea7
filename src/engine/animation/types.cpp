/*
 * Adds the clip, animator and rig classes to the given registry. `AnimatorMachine` and `Rig` are
 * entered under explicit names, "animator" and "rig", the others without one.
 */
#include "engine/animation/types.h"

#include "engine/animation/animator.h"
#include "engine/animation/bone_follower.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/rig_graphic.h"
#include "engine/animation/rig_renderer.h"
#include "engine/describe/assets.h"

namespace engine {

void RegisterAnimationTypes(Types& types) {
  types.Add<Clip>();
  types.Add<ClipPlayer>();
  types.AddAs<AnimatorMachine>("animator");
  types.Add<Animator>();
  types.AddAs<Rig>("rig");
  types.Add<RigPlayer>();
  types.Add<RigRenderer>();
  types.Add<RigGraphic>();
  types.Add<BoneFollower>();
}

}  // namespace engine
