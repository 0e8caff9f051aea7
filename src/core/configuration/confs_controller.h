#pragma once

#include <memory>

#include "core/configuration/confs_holder.h"
#include "core/state/state_controller.h"

namespace Corvane {

/// Owns the static configuration. Nothing of it is saved.
class ConfsController : public StateController<ConfsController> {
 public:
  explicit ConfsController(GameState& owner) : StateController(owner), confs(ConfsHolder::CreateFromAssets()) {}

  const ConfsHolder& Confs() const { return *confs; }

 private:
  std::unique_ptr<ConfsHolder> confs;
};

}  // namespace Corvane
