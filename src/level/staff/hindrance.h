#pragma once

#include "engine/scene/ref.h"

namespace Corvane {

class Interactable;
class Servant;

/// A servant who can do nothing of what waits: the player is told once why.
class Hindrance {
 public:
  /// Whoever doubts that a tap has counted taps again.
  void NoteTap(Interactable& task);
  /// `first` is what waits longest, or null while the servant can go on. True when that was a tap too many on what has
  /// just filled the hands. It needs no words, and is not to fill them again later.
  bool Explain(Interactable* first, Servant& servant);

 private:
  engine::Ref<Interactable> lastTapped, tappedTwice;
  double lastTappedAt = 0;
  const Interactable* stuckWith = nullptr;
  double stuckSince = 0;
  bool isExplained = false;
};

}  // namespace Corvane
