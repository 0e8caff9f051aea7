#pragma once

#include <string>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "hotel/people/character.h"
#include "sound/audio_event.h"

/// What happens around a person's clips.
namespace Corvane {

/// The person stands still meanwhile. At the end its trees are told "emote-end" with the emote.
class CharacterEmoteState : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<CharacterEmoteState>& type) { type.Field("emote", &CharacterEmoteState::emote); }
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  Character::Emote emote = Character::Emote::Happy;
};

/// Is heard as long as the state lasts.
class CharacterSoundEmoteState : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<CharacterSoundEmoteState>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  AudioEvent sound = AudioEvent::Unknown;
  bool loop = false;
};

/// Sets the trigger "EmoteEnd" after that time.
class StateTimeout : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<StateTimeout>& type) { type.Field("time", &StateTimeout::time); }
  void OnEnter(engine::Animator&, const engine::AnimatorState&) override { t = time; }
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  float time = 1, t = 0;
};

/// Keeps emotes back.
class SuppressEmoteState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override {
    animator.SetBool("SuppressEmote", true);
  }
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override {
    animator.SetBool("SuppressEmote", false);
  }
};

/// Whoever leaves the state stays angry, or calms down.
class AngryMoodState : public engine::StateBehaviour {
 public:
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override {
    animator.SetBool("AngryMood", true);
  }
};
class NeutralMoodState : public engine::StateBehaviour {
 public:
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override {
    animator.SetBool("AngryMood", false);
  }
};

/// Lets the rig go quickly from what it did.
class FastTransition : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  engine::Ref<engine::RigPlayer> skeletonAnimation;
};

/// Shows or hides a child, and perhaps the person itself, as long as the state lasts.
class ChildEnabler : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<ChildEnabler>& type);
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnExit(engine::Animator& animator, const engine::AnimatorState&) override;

 private:
  void ShowSkeleton(const engine::Animator& animator, bool value) const;

  std::string path;
  bool enable = true, hideSkeleton = false, saveStateAfterExit = false;
};

}  // namespace Corvane
