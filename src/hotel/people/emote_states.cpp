/*
 * Gives animator states effects beyond their clip: on the walk, on sounds, on child objects and on
 * track 0 of the rig. Exit finds the walker or child afresh instead of keeping it from the entry.
 * The trigger "EmoteEnd" is cleared by an emote on entering and set by the timeout. An emote that
 * is left reports itself to the trees of its character.
 */
#include "hotel/people/emote_states.h"

#include "engine/animation/rig_renderer.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::Animator;
using engine::AnimatorState;
using engine::Inactive;

// CharacterEmoteState

void CharacterEmoteState::OnEnter(Animator& animator, const AnimatorState&) {
  // One that was cut short just before may have left its end behind.
  animator.ResetTrigger("EmoteEnd");
  if (auto* walker = animator.InParents<BaseWalker>(Inactive::Include)) walker->SetPaused(true);
  // The state itself is the key of the loop, which is how OnExit stops this one without knowing
  // its sound.
  if (emote == Character::Emote::Operating) Sound::StartLoop(AudioEvent::ServantWork, this);
}

void CharacterEmoteState::OnExit(Animator& animator, const AnimatorState&) {
  if (auto* walker = animator.InParents<BaseWalker>(Inactive::Include)) walker->SetPaused(false);
  Sound::StopLoop(this);
  const auto* character = animator.InParents<Character>(Inactive::Include);
  // The event carries the emote, so that a listener such as PlayEmote can tell whether its own has
  // ended.
  if (character) engine::BehaviorTree::SendEventTo(character->Object(), "emote-end", emote);
}

// The others

void CharacterSoundEmoteState::Describe(engine::Type<CharacterSoundEmoteState>& type) {
  type.Field("sound", &CharacterSoundEmoteState::sound).Field("loop", &CharacterSoundEmoteState::loop);
}

void CharacterSoundEmoteState::OnEnter(Animator&, const AnimatorState&) {
  if (loop) Sound::StartLoop(sound, this);
}
void CharacterSoundEmoteState::OnExit(Animator&, const AnimatorState&) {
  if (loop) Sound::StopLoop(this);
}

void StateTimeout::OnUpdate(Animator& animator, const AnimatorState&) {
  t -= engine::Clock::Get().Delta();
  // Sets the trigger again on each update until the state is left; a `time` of 0 sets it on the
  // first one.
  if (t <= 0) animator.SetTrigger("EmoteEnd");
}

void FastTransition::OnEnter(Animator& animator, const AnimatorState&) {
  if (!skeletonAnimation) skeletonAnimation = animator.InChildren<engine::RigPlayer>(Inactive::Include);
  if (skeletonAnimation) skeletonAnimation->Empty(0, 0.1f);
}

void ChildEnabler::Describe(engine::Type<ChildEnabler>& type) {
  type.Field("path", &ChildEnabler::path)
      .Field("enable", &ChildEnabler::enable)
      .Field("hideSkeleton", &ChildEnabler::hideSkeleton)
      .Field("saveStateAfterExit", &ChildEnabler::saveStateAfterExit);
}

void ChildEnabler::OnEnter(Animator& animator, const AnimatorState&) {
  engine::SceneObject* child = animator.Object().Find(path);
  // Returns before the skeleton is hidden, so a wrong path does not make the person vanish with
  // nothing in its place.
  if (!child)
    return engine::Log::Warning("ChildEnabler error: {} is missing child named {}", animator.Object().Name(), path);
  child->SetActive(enable);
  if (hideSkeleton) ShowSkeleton(animator, false);
}

void ChildEnabler::OnExit(Animator& animator, const AnimatorState&) {
  engine::SceneObject* child = animator.Object().Find(path);
  if (!child) return;
  // The child gets the opposite of `enable`, not what it had before: with `enable` true it is
  // hidden on exit even if it was visible on entry.
  if (!saveStateAfterExit) child->SetActive(!enable);
  if (hideSkeleton) ShowSkeleton(animator, true);
}

void ChildEnabler::ShowSkeleton(const Animator& animator, bool value) const {
  // Only the renderer is switched, so the objects stay active.
  if (auto* renderer = animator.InChildren<engine::RigRenderer>(Inactive::Include)) renderer->SetEnabled(value);
}

}  // namespace Corvane
