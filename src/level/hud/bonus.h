#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Coins that a level pays for something other than an order. They count for its goal, and pop up over the object.
class Bonus : public engine::Component {
 public:
  static void Describe(engine::Type<Bonus>& type);

  void Pay();

  int coins = 0;
};

}  // namespace Corvane
