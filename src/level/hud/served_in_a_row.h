#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace engine {
class AudioClip;
}

namespace Corvane {

struct Level_Prepare;

/// Rings a bell for each guest who is served soon, and each time a higher one. The row ends when the staff stands about
/// for long though somebody could be served, and when a guest loses patience or misses the room of their dreams, but
/// not after the goal.
class ServedInARow : public engine::Component {
 public:
  static void Describe(engine::Type<ServedInARow>& type);

  void Ring(int guests) const;
  /// Guests who have been served without a break.
  int Length() const { return row; }

  void OnFrame() override;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnStateChange(const Order::StateChange& change);
  void Break();

  std::vector<engine::AudioClip*> bells;  ///< From the second guest on.
  float within = 5;                       ///< For so many seconds the staff may stand about between two guests.
  int row = 0;
  float idle = 0;  ///< Seconds since the last guest in which the staff stood about.
};

}  // namespace Corvane
