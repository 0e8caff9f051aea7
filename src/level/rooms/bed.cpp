/*
 * Swaps two figures of one guest: the body that walks about and the sleeper that lies in bed.
 * SetSleeping records the new state at once, while the picture follows later: Hop carries the body
 * along an arc, and ShowInBed exchanges the figures when it lands or takes off. Arrive cuts that
 * short. The effects depend on both the state and the visible sleeper, so UpdateSleepFX runs again
 * whenever the sleeper appears.
 */
#include "level/rooms/bed.h"

#include <cmath>
#include <utility>

#include "engine/animation/rig_player.h"
#include "engine/animation/rig_renderer.h"
#include "engine/collision/collider.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/time/moves.h"
#include "hotel/people/character_rig_state.h"
#include "level/guests/guest.h"
#include "level/rooms/suite.h"

namespace Corvane {

void Bed::Describe(engine::Type<Bed>& type) {
  type.Field("unmade", &Bed::unmade)
      .Field("sleeper", &Bed::sleeper)
      .Field("sleepFX", &Bed::sleepFX)
      .Field("dream", &Bed::dream)
      .Field("dawn", &Bed::dawn)
      .Call("MakeBed", &Bed::MakeBed)
      .Call("UpdateSleepFX", &Bed::UpdateSleepFX);
}

/// Children may have better things to do in bed.
static bool LiesDown(const engine::RigPlayer& guest) { return OwnWay(guest, "sleep") == "sleep"; }

void Bed::SetSleeping(bool value) {
  // The state is stored before the running hop is completed below, because the end of a hop into
  // bed reads isSleeping to decide which figure to show.
  const bool changes = std::exchange(isSleeping, value) != value;
  if (unmade && changes && !value) unmade->SetActive(true);
  if (sleeper) {
    Guest* guest = suite.Owner();
    auto* body = guest ? guest->InChildren<engine::RigPlayer>(engine::Inactive::Include) : nullptr;
    if (body) sleeper->SetSkin(body->Skin());
    hop.Complete();
    // Without a change or a body there is nothing to animate, so the figures are exchanged on the
    // spot.
    if (changes && body)
      Hop(*body, value);
    else
      ShowInBed(value);
  }
  if (dream) dream->SetActive(suite.isSecondBest);
  // Has to come before UpdateSleepFX: isSleeping is false by now, so that call would switch off
  // the very effect whose presence is asked for here.
  if (dawn) dawn->SetActive(changes && !value && sleepFX && sleepFX->ActiveSelf());
  UpdateSleepFX();
}

void Bed::Arrive() {
  if (!hop.Playing()) return;
  hop.Complete();
  // Whoever walks on as they sat in bed has no legs.
  const Guest* guest = suite.Owner();
  if (auto* body = guest ? guest->InChildren<engine::RigPlayer>() : nullptr) body->Gesture("");
}

void Bed::MakeBed() {
  if (unmade) unmade->SetActive(false);
}

// Needs a sleeper, which SetSleeping has checked before it gets here or to Hop.
void Bed::ShowInBed(bool value) {
  sleeper->Object().SetActive(value);
  if (value) {
    if (LiesDown(*sleeper)) {
      sleeper->Play(0, "lie_down", false);
      sleeper->Queue(0, "sleep", true);
    } else {
      sleeper->Play(0, OwnWay(*sleeper, "sleep"), true);
    }
    // SetSleeping updated the effects while the sleeper was still hidden; now that it is active,
    // they may show.
    UpdateSleepFX();
  }
  // One does not see the same guest in bed and before it, nor what it wears, and touches it where it is seen.
  Guest* guest = suite.Owner();
  auto* picture = guest ? guest->InChildren<engine::RigRenderer>(engine::Inactive::Include) : nullptr;
  if (!picture) return;
  picture->SetEnabled(!value);
  if (auto* touch = picture->InChildren<engine::Collider>(engine::Inactive::Include)) touch->SetEnabled(!value);
  picture->Object().Each<engine::SpriteRenderer>(engine::Inactive::Include,
                                                 [&](engine::SpriteRenderer& worn) { worn.SetEnabled(!value); });
}

void Bed::Hop(engine::RigPlayer& body, bool intoBed) {
  constexpr float seconds = 0.45f, sittingUp = 0.35f, height = 12;
  // The bed is a little further away; "hop_in" makes up for that.
  constexpr float further = 0.81f;
  const float size = body.Object().LocalScale().y * further, hips = body.Bone("hips").origin.y;
  sleeper->Object().SetLocalScale({size, size});
  // So that both have their hips in one place: the sleeping figure lies on its side.
  const engine::Vec3 bedside = sleeper->Object().ToWorld({135 - hips, 40 - hips, 0});
  suite.Owner()->FaceCamera();
  body.Gesture(intoBed ? "hop_in" : "hop_out");
  // The guest's parent position is read anew at each step, so the body lands where the guest has
  // walked meanwhile. The second term is an arc: 0 at both ends, 9 at a quarter of the way and 12
  // in the middle.
  auto place = [bedside](engine::SceneObject& one, float part) {
    const engine::Vec3 guest = one.Parent()->Position();
    one.SetPosition(engine::Lerp(guest, bedside, part) + engine::Vec3(0, 4 * height * part * (1 - part), 0));
  };
  const float from = intoBed ? 0 : 1;
  place(body.Object(), from);
  auto move = [this, place](engine::SceneObject& one, float part) {
    // On the way out the sleeper stays visible while it sits up, and gives way to the body at the
    // first step of the move.
    if (!isSleeping && sleeper->Object().ActiveSelf()) ShowInBed(false);
    place(one, part);
  };
  hop = engine::Sweep(body.Object(), from, 1 - from, move, seconds).Ease(engine::Easing::InOutSine);
  if (intoBed) {
    hop.OnComplete(&suite, [this] { ShowInBed(isSleeping); });
  } else {
    if (LiesDown(*sleeper)) sleeper->Play(0, "sit_up", false);
    // Getting up takes 0.8 seconds: 0.35 for sitting up, then 0.45 for the hop.
    hop.Delay(sittingUp).OnComplete(&suite, &Suite::UpdateSigns);
  }
  hop.Play();
}

void Bed::UpdateSleepFX() {
  // A bed without a sleeper figure counts as slept in properly. With one, guests who have their
  // own way to sleep get no effects.
  const bool liesDown = !sleeper || (sleeper->Object().ActiveSelf() && LiesDown(*sleeper));
  if (sleepFX) sleepFX->SetActive(isSleeping && liesDown && suite.IsUndisturbed());
}

// Expects a point in the suite's own coordinates. With the sleeper at x = 130, an x of 189 still
// counts and 190 does not; downwards there is no limit.
bool Bed::IsWhereOneSits(engine::Vec3 point) const {
  constexpr float head = 200, halfWidth = 60;
  return sleeper && point.y < head &&
         std::abs(point.x - suite.Object().ToLocal(sleeper->Object().Position()).x) < halfWidth;
}

}  // namespace Corvane
