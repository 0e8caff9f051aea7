#pragma once

#include <vector>

#include "engine/base/single.h"
#include "engine/collision/collider.h"
#include "engine/input/pointer.h"

namespace engine {

/// What a component implements to hear that another area met one of its object's colliders, or parted from it.
class TriggerHandler {
 public:
  virtual ~TriggerHandler() = default;
  virtual void OnTriggerEnter(Collider& other) = 0;
  virtual void OnTriggerExit(Collider& other) = 0;
};

/// All colliders at work: finds those at a point, and tells them when they meet or part.
class Colliders : public Single<Colliders>, public Raycaster {
 public:
  /// Those whose object is on one of the layers, a bit for each; the one that is drawn in front comes first.
  std::vector<Collider*> At(Vec2 worldPoint, uint32_t layers = ~0u) const;

  /// What can be touched through each camera, the one that draws last first. A collider on which nobody hears of
  /// pointers is no obstacle, unless its object takes mouse messages: then it hides what lies behind it.
  void Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) override;

  /// Once a frame in which game time moves.
  void Step();

 private:
  friend class Collider;
  void Add(Collider& collider) { colliders.push_back(&collider); }
  void Remove(Collider& collider) { std::erase(colliders, &collider); }

  using Pair = std::pair<Ref<Collider>, Ref<Collider>>;
  /// Only of those whose object hears of it.
  void FindMeeting();

  std::vector<Collider*> colliders;
  std::vector<Pair> meeting, before;  ///< Now and in the last step, in a fixed order, to be searched.
};

}  // namespace engine
