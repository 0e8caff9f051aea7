#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// A second tap on such a task has it done before all else that waits.
class Urgent : public engine::Component {
 public:
  static void Describe(engine::Type<Urgent>&) {}
};

}  // namespace Corvane
