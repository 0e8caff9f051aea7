#pragma once

#include <string>

#include "engine/animation/animator.h"
#include "engine/scene/at_work.h"
#include "engine/tree/behavior_tree.h"
#include "hotel/people/base_walker.h"

namespace Corvane {

struct Level_Reset;

/// Base of all people who move through the hotel: what guests and servants have in common.
class Character : public engine::Component {
 public:
  static void Describe(engine::Type<Character>& type);

  /// Each is also the trigger of the animator that starts it.
  enum class Emote {
    Happy,
    Angry,
    Newspaper,
    Operating,
    Receive,
    Bow,
    SitDown,
    StandUp,
    FaceFrown,
    FaceSmile,
    Face,
    Attract
  };

  virtual std::string Name() const { return Object().Name(); }
  /// Also while the person is inactive.
  virtual void Reset(const Level_Reset&) {}

  /// The person's life, and what it does just now. Null when it has no tree of that name.
  engine::BehaviorTree* LogicBehavior() const { return logicBehavior.Get(); }
  engine::BehaviorTree* RoutineBehavior() const { return routineBehavior.Get(); }
  void SendBehaviorEvent(const std::string& id);

  void PlayEmote(Emote emote);
  void FaceCamera();
  /// Over the head, where the words of this person hang.
  engine::SceneObject* SpeechPin() const { return speechPin ? speechPin.Get() : bubblePin.Get(); }

  engine::Ref<BaseWalker> personWalker;
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::SceneObject> bubblePin;  ///< Over the head, where bubbles hang.

  void OnCreate() override;
  void OnActivate() override { engine::AtWork<Character>::Add(*this); }
  void OnStart() override;
  void OnDeactivate() override { engine::AtWork<Character>::Remove(*this); }

 private:
  engine::Ref<engine::SceneObject> speechPin;  ///< Only for those whose wishes hang elsewhere.
  engine::Ref<engine::BehaviorTree> logicBehavior, routineBehavior;
};

}  // namespace Corvane
