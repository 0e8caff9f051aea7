#pragma once

#include <functional>

#include "engine/time/routine.h"
#include "save/keeper.h"

namespace Corvane {

class Character;

/// Will let people in the hotel talk of what the player does, and answer a tap. So far they have nothing to say.
class CharacterCommentsController : public Keeping<StateController<CharacterCommentsController>> {
 public:
  using Keeping::Keeping;

  /// True together with a comment that the menu may show now.
  bool TryGetActivity(std::function<engine::Routine()>& /*activity*/) { return false; }
  /// Whoever is tapped answers,
  void ShowForcedComment(Character& /*character*/) {}
  /// or ends what they are saying; true when they were.
  bool TryHideComment(Character& /*character*/) { return false; }
};

}  // namespace Corvane
