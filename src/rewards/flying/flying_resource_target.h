#pragma once

#include "engine/base/math.h"

namespace Corvane {

/// What can fly to a counter when it is credited.
enum class FlyingResourceType { Crystals, Gold, SuperStaff, SuperStation, DoubleIncome, Immortal };

enum class FlyingResourceWay {
  Fountain,     ///< In arcs to both sides.
  UpAndAcross,  ///< One behind the other, around what lies between.
};

/// Shows a balance to which coins or crystals may fly, and less of it while they are on their way.
class IFlyingResourceTarget {
 public:
  virtual ~IFlyingResourceTarget() = default;
  /// Holds so much back from what is shown.
  virtual void Retain(int amount) = 0;
  virtual void Release(int amount) = 0;
  /// Where they fly to, in the world.
  virtual engine::Vec3 Position() const = 0;
};

}  // namespace Corvane
