#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "level/orders/order.h"

namespace engine {
class AudioClip;
}

namespace Corvane {

class ScoreScript;
struct Level_Closing;
struct Level_Started;

/// Rings a bell for each guest who is served soon, and each time a higher one. The row ends when somebody waits for
/// long while nobody else is served, loses patience, or misses the room of their dreams. Every fifth guest tips, and
/// each time more.
class ServedInARow : public engine::Component {
 public:
  static void Describe(engine::Type<ServedInARow>& type);

  void Ring(int guests) const;

  /// One row from the first guest to the last.
  bool IsPerfect() const { return row > 1 && !isBroken; }
  /// What that pays when the level is won.
  int Coins() const { return IsPerfect() ? coinsForPerfect : 0; }

 private:
  void OnLevelStart(const Level_Started&);
  void OnStateChange(const Order::StateChange& change);
  /// The sign of the goal has the hall for itself.
  void OnClosing(const Level_Closing& event);
  engine::Routine Tip(int guests);
  void ShowStars(int count) const;

  std::vector<engine::AudioClip*> bells;                ///< From the second guest on.
  engine::AudioClip* feat = nullptr;                    ///< Rung instead where there is something to celebrate.
  std::vector<engine::Ref<engine::SceneObject>> stars;  ///< One for each guest until the next tip.
  float within = 5;                                     ///< So many seconds may pass between two, or somebody may wait.
  int tip = 0, coinsForPerfect = 0;
  int row = 0;
  bool isBroken = false;
  double last = 0;
  double signGone = 0;              ///< When nothing is told any more of the goal.
  engine::Ref<ScoreScript> praise;  ///< What was shown last.
};

}  // namespace Corvane
