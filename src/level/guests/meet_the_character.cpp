/*
 * Shows one character at a time for viewing, with dropdowns for character, skin and animation,
 * toggles for the animator and a walk to and fro. OnStart connects the controls and shows the
 * first character. SetCharacter then replaces the figure, applies the remembered flags again and
 * refills the lists of skins and animations from the rig of the new one. Dropdown indices are used
 * directly as indices into the lists they were filled from, so both must keep the same order.
 */
#include "level/guests/meet_the_character.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/scene/template.h"
#include "level/guests/guest_asset.h"

namespace Corvane {

using engine::Dropdown;
using engine::RigPlayer;

void MeetTheCharacter::Describe(engine::Type<MeetTheCharacter>& type) {
  type.Field("deck", &MeetTheCharacter::deck)
      .Field("charactersDropdown", &MeetTheCharacter::charactersDropdown)
      .Field("skinsDropdown", &MeetTheCharacter::skinsDropdown)
      .Field("animationsDropdown", &MeetTheCharacter::animationsDropdown)
      .Field("walkToggle", &MeetTheCharacter::walkToggle)
      .Field("speed", &MeetTheCharacter::speed)
      .Field("currentGuest", &MeetTheCharacter::currentGuest)
      .Call("OnToggle", &MeetTheCharacter::OnToggle);
}

void MeetTheCharacter::OnStart() {
  // Without a deck no control is connected, which is why SetCharacter can use `deck` unchecked.
  if (!deck) return;
  if (skinsDropdown) skinsDropdown->changed.Add(this, &MeetTheCharacter::SetSkin);
  if (animationsDropdown) animationsDropdown->changed.Add(this, &MeetTheCharacter::SetAnimation);
  if (charactersDropdown) {
    charactersDropdown->changed.Add(this, &MeetTheCharacter::SetCharacter);
    std::vector<std::string> names;
    for (const GuestAssetBase* guest : deck->Options()) names.push_back(guest->Name());
    charactersDropdown->SetOptions(std::move(names));
  }
  SetCharacter(0);
}

void MeetTheCharacter::SetCharacter(int index) {
  if (currentGuest) currentGuest->DestroyNow();
  const auto& guests = deck->Options();
  // A negative index becomes a huge one and fails the check of the range. Only a GuestAsset has a
  // body to show here; for other kinds of option the cast gives null and an error is logged.
  const auto* guest = size_t(index) < guests.size() ? dynamic_cast<GuestAsset*>(guests[size_t(index)]) : nullptr;
  if (!guest || !guest->Visual()) return engine::Log::Error("{} has no guest to show at {}", deck->Path(), index);
  currentGuest = guest->Visual()->Copy(&Object());
  // OnToggle writes to `flags` during this loop, which is fine because the key is there already
  // and nothing is inserted.
  for (const auto& [flag, on] : flags) OnToggle(flag, on);
  FillSkins();
  FillAnimations();
}

RigPlayer* MeetTheCharacter::Figure() const {
  return currentGuest ? currentGuest->InChildren<RigPlayer>(engine::Inactive::Include) : nullptr;
}

void MeetTheCharacter::FillSkins() {
  const RigPlayer* figure = Figure();
  if (!skinsDropdown || !figure) return;
  std::vector<std::string> names;
  for (const engine::Rig::Skin& skin : figure->Data()->skins) names.push_back(skin.name);
  skinsDropdown->SetOptions(std::move(names));
  // Sets the dropdown silently, as the skin is put on by the direct call that follows.
  skinsDropdown->SetValue(0, engine::Notify::No);
  SetSkin(0);
}

void MeetTheCharacter::FillAnimations() {
  const RigPlayer* figure = Figure();
  if (!animationsDropdown || !figure) return;
  std::vector<std::string> names;
  int idle = 0;
  for (const engine::Rig::Clip& clip : figure->Data()->clips) {
    // The size before adding is the index of this clip: for Walk, Idle, Sit it gives 1. Without
    // such a clip the first one stays chosen.
    if (engine::LowerCase(clip.name) == "idle") idle = int(names.size());
    names.push_back(clip.name);
  }
  animationsDropdown->SetOptions(std::move(names));
  // Only the dropdown changes here. Nothing is played, so the animator keeps control until
  // somebody picks a clip.
  animationsDropdown->SetValue(idle, engine::Notify::No);
}

void MeetTheCharacter::SetSkin(int index) {
  if (RigPlayer* figure = Figure()) figure->SetSkin(skinsDropdown->Options().at(size_t(index)));
}

void MeetTheCharacter::SetAnimation(int index) {
  RigPlayer* figure = Figure();
  if (!figure) return;
  // The animator would soon go on to a clip of its own.
  if (auto* animator = currentGuest->InChildren<engine::Animator>()) animator->SetEnabled(false);
  figure->Play(0, animationsDropdown->Options().at(size_t(index)), true);
}

// The flag is remembered even when there is no figure, and the next character gets it. Enabling
// the animator takes control back from a clip that SetAnimation has started.
void MeetTheCharacter::OnToggle(const std::string& flag, bool on) {
  flags[flag] = on;
  auto* animator = currentGuest ? currentGuest->InChildren<engine::Animator>() : nullptr;
  if (!animator) return;
  animator->SetEnabled(true);
  animator->SetBool(flag, on);
}

// The sign of the horizontal scale is the direction of walking, so turning round and mirroring the
// figure are one step. `speed` is a distance per frame: with 5, a figure at 598 goes to 603, turns
// there, and is back at 598 a frame later.
void MeetTheCharacter::OnFrame() {
  constexpr float edge = 600;
  if (!currentGuest || !walkToggle || !walkToggle->IsOn()) return;
  const engine::Vec2 scale = currentGuest->LocalScale();
  engine::Vec3 place = currentGuest->Position();
  place.x += scale.x < 0 ? -speed : speed;
  currentGuest->SetPosition(place);
  if (std::abs(place.x) >= edge) currentGuest->SetLocalScale({-scale.x, scale.y});
}

}  // namespace Corvane
