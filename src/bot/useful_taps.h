#pragma once

#include "bot/stations/interactable_handler.h"

namespace Corvane {

/// What a player could do just now that is of use.
class UsefulTaps {
 public:
  /// A guest waits or a free suite is dirty, that can be seen to, and nobody has been sent; or the hostess waits for a
  /// suite to be chosen, or the cat to be stroked.
  bool Any();
  /// Where to tap for whoever can be seen to at once: first those who are about to cost a heart, then the cat, if she
  /// asks for it, then who loses patience first, and at last a dirty suite. Null when all who could do so are busy.
  /// What has been `seen` comes last, unless somebody is pressing.
  engine::SceneObject* MostUrgent(const engine::SceneObject* seen = nullptr);

 private:
  /// What is to be used first on the way to the station; null without one.
  HandlerPtr ErrandTo(Interactable* station, Guest* guest);
  /// What is to be used, for one guest each or for a dirty suite.
  std::vector<HandlerPtr> Errands();

  HandlerCreator creator;
};

}  // namespace Corvane
