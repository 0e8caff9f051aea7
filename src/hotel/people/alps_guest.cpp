/*
 * Freezes guests by swapping the material of their rig, and thaws them in step with an animation.
 * FreezeGuest puts on the icy material and sets the animator's "Frozen"; WarmGuest only sets the
 * trigger "Warm". The melting itself is done by CharacterWarm, which passes the played share of
 * its clip to Melt and clears "Frozen" at the end.
 */
#include "hotel/people/alps_guest.h"

#include <algorithm>

#include "engine/draw/material_content.h"

namespace Corvane {

using engine::Animator;
using engine::AnimatorState;

// FreezeController

void FreezeController::Describe(engine::Type<FreezeController>& type) {
  type.Field("FreezedMaterial", &FreezeController::FreezedMaterial);
}

void FreezeController::SetFreezedMaterial() {
  // A second freeze must not get through: it would store the icy material as the usual one, and
  // the guest could never look warm again.
  if (!FreezedMaterial || IsFrozen) return;
  IsFrozen = true;
  melted = 0;
  usual = Skeleton().SharedMaterial();
  // A copy for this person alone, because Melt writes its progress into the material; a shared one
  // would thaw all frozen guests together.
  Skeleton().SetSharedMaterial(std::make_shared<engine::Material>(*FreezedMaterial));
}

void FreezeController::Melt(float share) {
  if (!IsFrozen) return;
  // The ice never grows back. If a clip stopped at 0.6 starts over, shares from 0 to 0.6 change
  // nothing.
  melted = std::max(melted, share);
  IsFrozen = melted < 1;
  // Whoever looks as usual is drawn together with the others again.
  if (!IsFrozen) return Skeleton().SetSharedMaterial(usual);
  if (const auto& viewed = Skeleton().SharedMaterial()) viewed->Set("_ColorFactor", melted);
}

// AlpsGuest

void AlpsGuest::Describe(engine::Type<AlpsGuest>& type) {
  type.Call("IsFrozen", &AlpsGuest::IsFrozen)
      .Call("FreezeGuest", &AlpsGuest::FreezeGuest)
      .Call("WarmGuest", &AlpsGuest::WarmGuest);
}

int AlpsGuest::EnabledFrozenCount() {
  return int(std::ranges::count_if(Enabled, [](const AlpsGuest* guest) { return guest->IsFrozen(); }));
}

void AlpsGuest::FreezeGuest() {
  Needed(Freeze()).SetFreezedMaterial();
  Moves().SetBool("Frozen", true);
}

void AlpsGuest::WarmGuest() { Moves().SetTrigger("Warm"); }

// CharacterWarm

void CharacterWarm::OnEnter(Animator& animator, const AnimatorState&) {
  // Looks only on the animator's own object. Without a controller there, OnUpdate skips the
  // melting but still clears "Frozen".
  freeze = animator.Object().Get<FreezeController>();
}

void CharacterWarm::OnUpdate(Animator& animator, const AnimatorState& state) {
  const float n = std::clamp(state.Played(), 0.0f, 1.0f);
  if (freeze) freeze->Melt(n);
  if (n >= 1) animator.SetBool("Frozen", false);
}

}  // namespace Corvane
