#include "hotel/places/servant_places.h"

#include <limits>

namespace Corvane {

engine::SceneObject* PersonalSpace::GetClosestPointTo(const engine::SceneObject& other) const {
  engine::SceneObject* closest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (const auto& point : servantPoints) {
    if (!point) continue;
    const float distance = (point->Position() - other.Position()).Length();
    if (distance < least) closest = point.Get(), least = distance;
  }
  return closest;
}

}  // namespace Corvane
