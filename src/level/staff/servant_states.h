#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"

/// What only servants' animators do.
namespace Corvane {

/// Lifts the hands that carry something, over whatever the rest of the body does.
class ServantHandState : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<ServantHandState>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override { DrawHands(animator, true); }
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState&) override { DrawHands(animator, false); }

 private:
  void DrawHands(engine::Animator& animator, bool forced);

  std::string oneHandClip, twoHandsClip;  ///< Of the first and the second hand; "{0}" stands for the direction.
  int prevItems = 0, prevFacing = -1;
  bool prevSwitched = false;
};

/// Nothing is seen in the hands meanwhile.
class ServantHideHands : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<ServantHideHands>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  void ShowItems(engine::RigPlayer& rig, bool value) const;

  std::vector<std::string> slots;  ///< Where the rig shows what the hands hold.
  bool showOnExit = true;
};

/// A boosted servant's heels throw stars.
class SuperBellboyState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override;
};

}  // namespace Corvane
