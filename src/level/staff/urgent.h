#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Such a task matters as much as a guest whose suite others wait for, and a second tap has it done before all else.
class Urgent : public engine::Component {
 public:
  static void Describe(engine::Type<Urgent>&) {}
};

}  // namespace Corvane
