#pragma once

#include "windows/elements/state_animator.h"

namespace Corvane {

/// A chest that holds rewards. It moves on by itself when it has landed and when it stands open.
class RewardChestAnimator : public StateAnimator {
 public:
  enum class States { IdleLoop, Show, WaitingLoop, OpenAnim, OpenedLoop, HiddenLoop };
};

/// The stage on which a chest is opened.
class ChestWindowSceneAnimator : public StateAnimator {
 public:
  enum class States { Idle, ShowScene, SpotlightsAnimLoop, ShowGetBtn };
};

}  // namespace Corvane
