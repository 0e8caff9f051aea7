#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace engine {
class AudioClip;
}

namespace Corvane {

struct Level_Started;

/// Rings a bell for each guest who is served soon, and each time a higher one. The row ends when somebody waits for
/// long while nobody else is served, or loses patience. The longest one pays when the level is won.
class ServedInARow : public engine::Component {
 public:
  static void Describe(engine::Type<ServedInARow>& type);

  /// The place in the row of a guest who is served now.
  int Next(const Order& order) const;
  void Ring(int guests) const;
  /// Whether so many in a row are celebrated.
  static bool IsFeat(int guests) { return guests > 0 && guests % 5 == 0; }

  int Longest() const { return longest; }
  /// One row from the first guest to the last.
  bool IsPerfect() const { return longest > 1 && !isBroken; }
  /// What the longest row pays.
  int Coins() const;

 private:
  void OnLevelStart(const Level_Started&);
  void OnStateChange(const Order::StateChange& change);

  std::vector<engine::AudioClip*> bells;  ///< From the second guest on.
  engine::AudioClip* feat = nullptr;      ///< Rung instead where there is something to celebrate.
  float within = 5;                       ///< So many seconds may pass between two, or somebody may wait.
  int coinsForPerfect = 0;                ///< Besides one for each guest.
  int row = 0, longest = 0;
  bool isBroken = false;
  double last = 0;
};

}  // namespace Corvane
