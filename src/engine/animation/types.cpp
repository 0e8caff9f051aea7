#include "engine/animation/types.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/describe/assets.h"

namespace engine {

void RegisterAnimationTypes(Types& types) {
  types.Add<Clip>();
  types.Add<ClipPlayer>();
  types.AddAs<AnimatorMachine>("animator");
  types.Add<Animator>();
}

}  // namespace engine
