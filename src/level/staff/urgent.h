#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Such a task matters as much as a guest whose suite others wait for. As with guests, a second tap has it done first.
class Urgent : public engine::Component {
 public:
  static void Describe(engine::Type<Urgent>&) {}
};

}  // namespace Corvane
