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
  /// Rigs come last: what starts their clips has already moved then.
  enum class Turn { Early, Late };
  void BeginToMove(Turn turn = Turn::Early);
  void CeaseToMove();

 private:
  friend class Animations;
  int place = -1;
  Turn turn = Turn::Early;
};

/// Moves animators, players of clips and rigs, each kind in the order in which they began.
class Animations : public Single<Animations> {
 public:
  void Run();

 private:
  friend class Animated;
  std::vector<Animated*> lists[2];  ///< One for each turn; who ceased leaves a gap until the next frame.
};

}  // namespace engine
