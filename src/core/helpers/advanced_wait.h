#pragma once

#include "engine/tree/tasks/actions.h"

namespace Corvane {

/// The name under which the hotel's trees wait.
class AdvancedWait : public engine::tasks::Wait {
 public:
  static void Describe(engine::Type<AdvancedWait>& type) { type.Base<engine::tasks::Wait>(); }
};

}  // namespace Corvane
