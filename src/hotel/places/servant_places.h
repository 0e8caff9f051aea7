#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

/// Where around an object a servant may stand. Who is sent there takes the one with the shortest way.
class PersonalSpace : public engine::Component {
 public:
  static void Describe(engine::Type<PersonalSpace>& type) {
    type.Field("servantPoints", &PersonalSpace::servantPoints);
  }

  /// The nearest one in a straight line, or null.
  engine::SceneObject* GetClosestPointTo(const engine::SceneObject& other) const;

  std::vector<engine::Ref<engine::SceneObject>> servantPoints;
};

/// Where a servant waits after having used the object.
class IdlePositionHandler : public engine::Component {
 public:
  static void Describe(engine::Type<IdlePositionHandler>& type) { type.Field("point", &IdlePositionHandler::point); }

  engine::SceneObject* Point() const { return point.Get(); }

 private:
  engine::Ref<engine::SceneObject> point;
};

}  // namespace Corvane
