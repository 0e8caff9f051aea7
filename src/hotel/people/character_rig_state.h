#pragma once

#include <memory>
#include <string>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "hotel/people/character.h"
#include "sound/audio_event.h"

/// What the states of people's animators do. Their machine is `content/people/person-moves.xml`.
namespace Corvane {

/// Some have a way of their own: who wears a skin with happy="clap" plays "clap_{0}" for "happy_{0}".
std::string OwnWay(const engine::RigPlayer& person, const std::string& clip);

/// Plays the state's clip, from the side that the person is seen from. When a clip that does not loop is over, the
/// trigger "EmoteEnd" lets the machine go on.
class CharacterRigState : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<CharacterRigState>& type);

  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState&) override;

  std::string tag;
  /// With `usesFacing`, "walk_{0}" is "walk_NW" and so on; a direction that was not drawn looks like the next one.
  std::string animationClip;

 private:
  void UpdateFacing(engine::Animator& animator, bool forced);
  void SetAnimation(engine::Animator& animator, const std::string& clip);
  void KeepStep(const engine::Animator& animator) const;

  bool loop = false;
  float timeScale = 1;
  bool ui = false;  ///< The rig belongs to an interface and plays by itself; only its time counts here.
  int layer = 0;    ///< The rig's track.
  std::string facingParameter = "Facing";
  bool usesFacing = false;
  float stride = 0;  ///< At this speed of the person the feet hold the ground; 0 when they do not walk.

  engine::Ref<engine::RigPlayer> skeletonAnimation;
  engine::RigPlayer::Entry trackEntry;
  float exitTime = 0, t = 0;
  int LastFacing = -1;
};

/// A clip on a track of any rig, which may begin later and rest between its rounds.
class RigAnimation : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<RigAnimation>& type);

  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
  void OnUpdate(engine::Animator& animator, const engine::AnimatorState&) override;

  std::string tag;
  std::string animationClip;  ///< Without one the track is emptied.

 private:
  void FindRig(engine::Animator& animator);
  void Begin(engine::Animator& animator);

  std::string skeletonPath;  ///< From the animator's object; the first rig there or below when empty.
  int track = 0;
  std::string endTrigger = "RigEnd";  ///< Set when a clip that does not loop is over.
  bool loop = false;
  float timeScale = 1;
  std::string loopDelayParam;  ///< Says how many seconds the last pose is held before the clip begins again.
  float playDelay = 0;

  engine::Ref<engine::RigPlayer> animation;
  float exitTime = 0, t = 0;
};

/// The clip of a person's `format` from that side or, if there is none, from the nearest one.
std::string ClipFacing(const engine::Rig& rig, const std::string& format, int facing);

}  // namespace Corvane
