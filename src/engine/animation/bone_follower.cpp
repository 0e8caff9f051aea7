/*
 * Moves its object to a bone of a rig every frame, in the turn after the rigs, and once right at
 * its activation.
 */
#include "engine/animation/bone_follower.h"

namespace engine {

void BoneFollower::Describe(Type<BoneFollower>& type) {
  type.Field("rig", &BoneFollower::rig)
      .Field("bone", &BoneFollower::bone)
      .Field("followRotation", &BoneFollower::followRotation)
      .Field("followDepth", &BoneFollower::followDepth);
}

void BoneFollower::OnActivate() {
  BeginToMove(Turn::Followers);
  Animate();
}

void BoneFollower::Animate() {
  const RigPlayer* player = rig ? rig.Get() : InParents<RigPlayer>(Inactive::Include);
  if (!player) return;
  const SceneObject& body = player->Object();
  Affine place = body.World() * player->Bone(bone);
  float depth = followDepth ? body.Depth() : Object().Depth();
  Object().SetPosition(Vec3(place.origin, depth));
  // Taken from the y axis, which points to (-sin, cos) of the angle: (-1, 0) gives 90 degrees, and
  // a positive scale does not matter.
  if (followRotation) Object().SetRotation(Degrees(std::atan2(-place.y.x, place.y.y)));
}

}  // namespace engine
