#pragma once

#include "engine/collision/collider.h"
#include "engine/input/pointer.h"
#include "hotel/people/character.h"

namespace Corvane {

struct Level_End;
struct Level_Prepare;

/// Somebody who answers when the player taps them between levels.
class ClickableCommentator : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<ClickableCommentator>& type);

  void OnPointerClick(engine::PointerEvent& event) override;
  void OnActivate() override;

 private:
  void HandleLevelPrepare(const Level_Prepare&) { TakeTaps(false); }
  void HandleLevelEnded(const Level_End&) { TakeTaps(true); }
  void TakeTaps(bool takes);

  engine::Ref<Character> character;
  engine::Ref<engine::Collider> clickRaycastReceiver;  ///< At work only while no level is played.
};

}  // namespace Corvane
