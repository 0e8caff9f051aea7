#pragma once

#include "engine/describe/operation.h"
#include "engine/scene/component.h"

namespace Corvane {

struct Booster_Spent;

/// Lets all guests wait with new patience when the rocket is spent.
class RocketBooster : public engine::Component {
 public:
  static void Describe(engine::Type<RocketBooster>& type);
  static void Use();

 private:
  void OnBoosterSpent(const Booster_Spent& event);

  engine::Signal<> onRocket;
};

}  // namespace Corvane
