#pragma once

#include <map>
#include <string>

#include "engine/animation/rig_player.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/toggle.h"

namespace Corvane {

class GuestDeck;

/// Lets artists look at the guests of a deck: what they can wear, how they move, and how they walk to and fro.
class MeetTheCharacter : public engine::Component {
 public:
  static void Describe(engine::Type<MeetTheCharacter>& type);

  void SetCharacter(int index);
  void SetSkin(int index);
  void SetAnimation(int index);
  /// Sets the flag of that name in the guest's animator, for this guest and all who follow.
  void OnToggle(const std::string& flag, bool on);

  void OnStart() override;
  void OnFrame() override;

 private:
  engine::RigPlayer* Figure() const;
  void FillSkins();
  void FillAnimations();

  GuestDeck* deck = nullptr;
  engine::Ref<engine::Dropdown> charactersDropdown, skinsDropdown, animationsDropdown;
  engine::Ref<engine::Toggle> walkToggle;
  float speed = 0.85f;  ///< Units a frame.
  engine::Ref<engine::SceneObject> currentGuest;
  std::map<std::string, bool> flags;
};

}  // namespace Corvane
