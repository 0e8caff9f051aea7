#pragma once

#include "engine/describe/described.h"
#include "engine/scene/ref.h"

namespace engine {

class Animator;
struct AnimatorState;

/// Something that happens while an animator is in a state. Every animator has a copy of its own, whose fields stay as
/// they are between visits and may be changed by others.
class StateBehaviour : public Referable, public Described {
 public:
  virtual void OnEnter(Animator&, const AnimatorState&) {}
  /// Every frame after the one of entering; in the last one it still comes before the exit.
  virtual void OnUpdate(Animator&, const AnimatorState&) {}
  /// Also when the animator's object is deactivated.
  virtual void OnExit(Animator&, const AnimatorState&) {}
};

}  // namespace engine
