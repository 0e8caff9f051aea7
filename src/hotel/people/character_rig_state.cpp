/*
 * Plays rig clips for the states of an animator. CharacterRigState picks a clip that fits the skin
 * and the facing, changes it when the person turns, and matches its pace to the walking speed;
 * RigAnimation plays one fixed clip on a chosen track. Both time clips that do not loop and set a
 * trigger when the time is up. A failure on entry is logged and gives an exit time of 1, so that
 * such a state still ends.
 */
#include "hotel/people/character_rig_state.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace Corvane {

using engine::Animator;
using engine::Clock;
using engine::RigPlayer;

// Fills the "{0}" with the nearest side the rig has a clip for. With "walk_{0}", facing NW and
// only "walk_SW" present, it tries NW, W, N, then SW. If nothing fits, the name for the wanted
// side is returned although the rig lacks it.
std::string ClipFacing(const engine::Rig& rig, const std::string& format, int facing) {
  const size_t hole = format.find("{0}");
  if (hole == std::string::npos) return format;
  // Cuts off the hole and the underscores before it: "walk_{0}" becomes "walk".
  const std::string plain = format.substr(0, format.find_last_not_of('_', hole - 1) + 1);
  auto named = [&](int side) { return std::string(format).replace(hole, 3, FacingUtils::IntToName(side)); };
  // Around to both sides, beginning with the one that is nearer to the person's side.
  const int step = facing > int(CharacterFacing::W) || facing == int(CharacterFacing::N) ? -1 : 1;
  // Turns 0 to 4 reach all eight sides; the added 8 keeps the remainder from going negative, as in
  // 0 - 1 + 8 = 7.
  for (int turn = 0; turn <= 4; ++turn)
    for (const int side : {(facing + step * turn + 8) % 8, (facing - step * turn + 8) % 8}) {
      if (rig.FindClip(named(side))) return named(side);
      // One that says nothing of a side looks at the viewer.
      if (side == int(CharacterFacing::S) && rig.FindClip(plain)) return plain;
    }
  return named(facing);
}

// Swaps the part before "_{0}" for the skin's own word and keeps the rest: if the skin maps "walk"
// to "limp", "walk_{0}" becomes "limp_{0}". It has to run before ClipFacing, which fills the hole.
// The player must have its rig data.
std::string OwnWay(const RigPlayer& person, const std::string& clip) {
  const size_t end = std::min(clip.find("_{0}"), clip.size());
  const engine::Rig::Skin* skin = person.Data()->FindSkin(person.Skin());
  if (!skin) return clip;
  const auto own = skin->words.find(clip.substr(0, end));
  return own == skin->words.end() ? clip : own->second + clip.substr(end);
}

// CharacterRigState

void CharacterRigState::Describe(engine::Type<CharacterRigState>& type) {
  type.Field("tag", &CharacterRigState::tag)
      .Field("animationClip", &CharacterRigState::animationClip)
      .Field("loop", &CharacterRigState::loop)
      .Field("timeScale", &CharacterRigState::timeScale)
      .Field("ui", &CharacterRigState::ui)
      .Field("layer", &CharacterRigState::layer)
      .Field("facingParameter", &CharacterRigState::facingParameter)
      .Field("usesFacing", &CharacterRigState::usesFacing)
      .Field("stride", &CharacterRigState::stride);
}

void CharacterRigState::OnEnter(Animator& animator, const engine::AnimatorState&) {
  // A trigger left over from an earlier clip could end this one at once.
  if (!loop) animator.ResetTrigger("EmoteEnd");
  // An entry from an earlier visit must not pass for the running clip or hand its time to the new
  // one.
  trackEntry = nullptr;
  if (usesFacing)
    UpdateFacing(animator, true);
  else
    SetAnimation(animator, animationClip);
  // Comes after the clip is set, because SetAnimation resets the pace to the plain timeScale.
  KeepStep(animator);
}

void CharacterRigState::OnUpdate(Animator& animator, const engine::AnimatorState&) {
  if (!loop) {
    t += Clock::Get().Delta();
    if (t >= exitTime) animator.SetTrigger("EmoteEnd");
  }
  if (usesFacing) UpdateFacing(animator, false);
  KeepStep(animator);
}

void CharacterRigState::UpdateFacing(Animator& animator, bool forced) {
  const int facing = animator.GetInt(facingParameter);
  // Entering forces the update, since LastFacing may still hold the same direction from an earlier
  // visit while no clip has been started.
  if (!forced && facing == LastFacing) return;
  LastFacing = facing;
  if (!skeletonAnimation) skeletonAnimation = animator.InChildren<RigPlayer>(engine::Inactive::Include);
  const engine::Rig* rig = skeletonAnimation ? skeletonAnimation->Data() : nullptr;
  SetAnimation(animator, rig ? ClipFacing(*rig, OwnWay(*skeletonAnimation, animationClip), facing) : animationClip);
}

void CharacterRigState::SetAnimation(Animator& animator, const std::string& clip) {
  t = 0;
  try {
    if (!skeletonAnimation) skeletonAnimation = animator.InChildren<RigPlayer>(engine::Inactive::Include);
    if (!skeletonAnimation || !skeletonAnimation->Data()) throw std::runtime_error("there is no rig");
    // A clip of 3 seconds at timeScale 2 ends after 1.5. With ui set, its plain length counts and
    // nothing is played here.
    exitTime = skeletonAnimation->Data()->Duration(clip) / (ui ? 1 : timeScale);
    if (ui) return;
    // Two directions may look the same; the feet go on then.
    if (loop && trackEntry && trackEntry->clip->name == clip && trackEntry == skeletonAnimation->Current(size_t(layer)))
      return;
    const RigPlayer::Entry before = std::exchange(trackEntry, skeletonAnimation->Play(size_t(layer), clip, loop));
    trackEntry->timeScale = timeScale;
    // Who turns goes on with the same foot.
    if (before && loop) trackEntry->BeginAt(std::fmod(before->Time(), trackEntry->end));
  } catch (const std::exception& problem) {
    engine::Log::Warning("{}: {}", animator.Object().Path(), problem.what());
    exitTime = 1;
  }
}

// Lets the legs keep up with the ground: the rate is the speed divided by the stride, scaled by
// body size and leg length. With stride 200 and both scales 1, speed 400 gives 2, while 600 gives
// 3 and is capped at 2.5. A stride of 0 or less turns this off.
void CharacterRigState::KeepStep(const Animator& animator) const {
  if (stride <= 0 || !trackEntry || !skeletonAnimation) return;
  // Any faster, legs would only flicker.
  constexpr float fastest = 2.5f;
  const float size = skeletonAnimation->Object().World().y.Length();
  const float legs = skeletonAnimation->Built("leg-left").scale.y;
  trackEntry->timeScale = timeScale * std::min(fastest, animator.GetFloat("Speed") / (stride * size * legs));
}

// RigAnimation

void RigAnimation::Describe(engine::Type<RigAnimation>& type) {
  type.Field("tag", &RigAnimation::tag)
      .Field("animationClip", &RigAnimation::animationClip)
      .Field("skeletonPath", &RigAnimation::skeletonPath)
      .Field("track", &RigAnimation::track)
      .Field("endTrigger", &RigAnimation::endTrigger)
      .Field("loop", &RigAnimation::loop)
      .Field("timeScale", &RigAnimation::timeScale)
      .Field("loopDelayParam", &RigAnimation::loopDelayParam)
      .Field("playDelay", &RigAnimation::playDelay);
}

void RigAnimation::OnEnter(Animator& animator, const engine::AnimatorState&) {
  t = 0;
  try {
    FindRig(animator);
    Begin(animator);
  } catch (const std::exception& problem) {
    engine::Log::Warning("{}: {}", animator.Object().Path(), problem.what());
    exitTime = 1;
  }
}

// The rig is looked up once and then kept. If the object at skeletonPath has no player, the search
// goes on below the animator, not below that object. What is thrown here is caught in OnEnter.
void RigAnimation::FindRig(Animator& animator) {
  if (animation) return;
  engine::SceneObject* place = &animator.Object();
  if (!skeletonPath.empty()) place = place->Find(skeletonPath);
  if (!place) throw std::runtime_error("Target object doesn't found! Path: " + skeletonPath);
  animation = place->Get<RigPlayer>();
  if (!animation) animation = animator.InChildren<RigPlayer>(engine::Inactive::Include);
  if (!animation) throw std::runtime_error("there is no rig");
}

void RigAnimation::Begin(Animator& animator) {
  if (!loop && !endTrigger.empty()) animator.ResetTrigger(endTrigger);
  if (animationClip.empty()) return void(animation->Empty(size_t(track), 0.2f));
  const RigPlayer::Entry entry = animation->Play(size_t(track), animationClip, loop);
  // Taken before the loop delay lengthens the entry below, so that pause does not count. An end of
  // 2 and a playDelay of 1 at timeScale 2 give 1.5.
  exitTime = (entry->end + playDelay) / timeScale;
  entry->delay = playDelay;
  entry->timeScale = timeScale;
  if (!loopDelayParam.empty()) entry->end += animator.GetFloat(loopDelayParam);
}

void RigAnimation::OnUpdate(Animator& animator, const engine::AnimatorState&) {
  if (loop) return;
  // Counts by the same clock as the rig, so that an unscaled one ends on time even when game time
  // is slowed.
  t += animation && animation->unscaled ? Clock::Get().RealDelta() : Clock::Get().Delta();
  if (t >= exitTime && !endTrigger.empty()) animator.SetTrigger(endTrigger);
}

}  // namespace Corvane
