/*
 * Poses a servant's hands and heels from animator states. ServantHandState reads Items, Facing and
 * SwitchHands from the animator and plays or empties one rig track for each hand, on entry and
 * then only on a change. ServantHideHands empties the same two tracks and makes the item slots
 * transparent, while SuperBellboyState switches the heels of the booster found among the parents.
 */
#include "level/staff/servant_states.h"

#include "boosters/speed_booster.h"
#include "hotel/people/character_rig_state.h"

namespace Corvane {

using engine::Animator;
using engine::AnimatorState;
using engine::RigPlayer;

// Drawing and hiding must agree on these tracks, or a hidden hand would stay raised.
static constexpr size_t leftHandTrack = 1, rightHandTrack = 2;

void ServantHandState::Describe(engine::Type<ServantHandState>& type) {
  type.Field("oneHandClip", &ServantHandState::oneHandClip).Field("twoHandsClip", &ServantHandState::twoHandsClip);
}

void ServantHandState::DrawHands(Animator& animator, bool forced) {
  const int items = animator.GetInt("Items"), facing = animator.GetInt("Facing");
  // Hands without a tray may hold something else, such as a suitcase.
  if (!items && !prevItems) return;
  // Someone who turns from left to right still has the same facing.
  const bool switched = animator.GetBool("SwitchHands");
  // Entry forces a redraw, because the tracks may have been emptied since the last one and the
  // remembered values wouldn't show it.
  if (!forced && items == prevItems && facing == prevFacing && switched == prevSwitched) return;
  prevItems = items;
  prevFacing = facing;
  prevSwitched = switched;
  auto* rig = animator.InChildren<RigPlayer>(engine::Inactive::Include);
  if (!rig || !rig->Data()) return;

  auto draw = [&](size_t track, const std::string& format, bool carries) {
    const std::string clip = ClipFacing(*rig->Data(), format, facing);
    const RigPlayer::Entry now = rig->Current(track);
    // A clip that the rig lacks empties the track, and one already there is left alone so that it
    // doesn't start over.
    if (!carries || !rig->Data()->FindClip(clip))
      rig->Empty(track, 0);
    else if (!now || !now->clip || now->clip->name != clip)
      rig->Play(track, clip, true);
  };
  // With one item SwitchHands picks the track: 1 and false fills track 1, 1 and true fills track
  // 2, while 2 items fill both.
  draw(leftHandTrack, oneHandClip, items == 2 || (items == 1 && !switched));
  draw(rightHandTrack, twoHandsClip, items == 2 || (items == 1 && switched));
}

void ServantHideHands::Describe(engine::Type<ServantHideHands>& type) {
  type.Field("slots", &ServantHideHands::slots).Field("showOnExit", &ServantHideHands::showOnExit);
}

void ServantHideHands::OnEnter(Animator& animator, const AnimatorState&) {
  auto* rig = animator.InChildren<RigPlayer>(engine::Inactive::Include);
  if (!rig) return;
  ShowItems(*rig, false);
  for (size_t track : {leftHandTrack, rightHandTrack}) rig->Empty(track, 0.1f);
}

void ServantHideHands::OnExit(Animator& animator, const AnimatorState&) {
  auto* rig = animator.InChildren<RigPlayer>(engine::Inactive::Include);
  if (rig && showOnExit) ShowItems(*rig, true);
}

void ServantHideHands::ShowItems(RigPlayer& rig, bool value) const {
  for (const std::string& slot : slots) rig.SetSlotColor(rig.FindSlot(slot), {1, 1, 1, value ? 1.0f : 0.0f});
}

void SuperBellboyState::OnEnter(Animator& animator, const AnimatorState&) {
  if (auto* booster = animator.InParents<SpeedBooster>()) booster->ActivateHeels(booster->Enabled());
}
void SuperBellboyState::OnExit(Animator& animator, const AnimatorState&) {
  if (auto* booster = animator.InParents<SpeedBooster>()) booster->ActivateHeels(false);
}

}  // namespace Corvane
