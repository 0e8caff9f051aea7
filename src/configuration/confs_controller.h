#pragma once

#include "configuration/confs_holder.h"
#include "save/state_controller.h"

namespace Corvane {

/// The static configuration in the registry: `ConfsController::Instance()->FindLevelInfo(id)`. Nothing of it is saved.
class ConfsController : public StateController<ConfsController>, public ConfsHolder {
 public:
  using StateController::StateController;
};

}  // namespace Corvane
