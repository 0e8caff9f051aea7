#pragma once

#include <vector>

#include "engine/base/single.h"

namespace engine {

/// Something that moves by itself every frame, after tweens and before the late step. It is on the list while it is at
/// work.
class Animated {
 public:
  virtual ~Animated() = default;
  virtual void Animate() = 0;

 protected:
  /// Rigs come after what starts their clips, and after them what hangs on their bones.
  enum class Turn { Clips, Rigs, Followers };
  void BeginToMove(Turn turn = Turn::Clips);
  void CeaseToMove();

 private:
  friend class Animations;
  int place = -1;
  Turn turn = Turn::Clips;
};

/// Moves animators, players of clips and rigs, each kind in the order in which they began.
class Animations : public Single<Animations> {
 public:
  void Run();

 private:
  friend class Animated;
  std::vector<Animated*> lists[3];  ///< One for each turn; who ceased leaves a gap until the next frame.
};

}  // namespace engine
