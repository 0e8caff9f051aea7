#pragma once

#include "engine/animation/rig_player.h"

namespace engine {

/// Keeps its object at a bone of a rig: what a person carries, or the point where a bubble begins.
class BoneFollower : public Component, public Animated {
 public:
  static void Describe(Type<BoneFollower>& type);

  Ref<RigPlayer> rig;  ///< Without one, the nearest above.
  std::string bone;
  bool followRotation = true;
  bool followDepth = true;  ///< Else it keeps its own.

  void OnActivate() override;
  void OnDeactivate() override { CeaseToMove(); }
  void Animate() override;
};

}  // namespace engine
