#pragma once

#include "level/interactables/interactable.h"

namespace Corvane {

/// Stands in for a task that was taken back while a servant was on the way to it: it refuses, and is gone.
class FailedInteractable : public Interactable {
 public:
  CanStartResult CanStart(Servant*, HintList* hints) override { return WithHint(Refused(), hints); }
  bool IsTakenBack() const override { return true; }
  void OnEnd(Servant* servant, engine::TaskStatus status) override {
    Interactable::OnEnd(servant, status);
    Object().Destroy();
  }
  /// The servant never came.
  void Reset() override { Object().Destroy(); }
};

}  // namespace Corvane
