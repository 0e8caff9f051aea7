#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace Corvane {

class UpgradeBaker;

/// Frames the reveal of an upgrade by an animation of the object itself: its animator prepares, waits while the baker
/// does its work, and closes.
class BakerBehaviourDecorator : public engine::Component {
 public:
  static void Describe(engine::Type<BakerBehaviourDecorator>& type);

  void Play(UpgradeBaker* baker, engine::SceneObject* target, const std::string& key, int start, int end);
  bool HasFinished() const { return state == State::Idle; }

  void OnCreate() override { EnterIdle(); }
  void OnFrame() override;

 private:
  enum class State { Idle, Decoration, BakerWork };

  void EnterIdle();
  void EnterDecoration();
  void EnterBakerWork();
  void Finalize();

  std::string startTierAnimIntName = "startTier";
  std::string prepareAnimBoolName = "prepare";
  std::string animatorWaitingBakerStateName = "Waiting";
  std::string finalizeAnimBoolName = "finalize";
  std::string animatorIdleStateName = "Idle";

  State state = State::Idle;
  bool justBegun = false;  ///< An animator that was asleep needs a frame to find its way out of the idle state.
  engine::Ref<UpgradeBaker> targetBaker;
  engine::Ref<engine::SceneObject> targetObj;
  std::string upgradeKey;
  int startTier = 0, endTier = 0;
};

}  // namespace Corvane
