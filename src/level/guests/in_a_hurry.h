#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Its guest is late. No wish of such a guest is golden: those can wait.
class InAHurry : public engine::Component {
 public:
  static void Describe(engine::Type<InAHurry>&) {}
};

}  // namespace Corvane
