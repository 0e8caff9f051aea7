#pragma once

#include "engine/base/outline.h"
#include "engine/scene/component.h"

namespace engine {

/// A piece of the floor: the border that it names or, without one, the area of its object's collider.
class WalkShape : public Component {
 public:
  static void Describe(Type<WalkShape>& type);

  Outline points;  ///< In the object's own space.

  /// Its borders in the world.
  std::vector<Outline> Outlines() const;

  void OnActivate() override;
  void OnDeactivate() override;
};

/// Floor that people walk on.
class WalkArea final : public WalkShape {
 public:
  static void Describe(Type<WalkArea>& type);

  std::string area;  ///< A name such as "servants_only" keeps all out who were not let in by it.
};

/// Something that stands on the floor and is walked around.
class WalkObstacle final : public WalkShape {
 public:
  static void Describe(Type<WalkObstacle>& type) { type.Base<WalkShape>(); }
};

}  // namespace engine
