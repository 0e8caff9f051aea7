#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace engine {
class AudioClip;
}

namespace Corvane {

/// Rings a bell for each guest who is served soon after another one, and each time a higher one. The row ends when
/// somebody loses patience.
class ServedInARow : public engine::Component {
 public:
  static void Describe(engine::Type<ServedInARow>& type);

  /// The place in the row of a guest who is served now.
  int Next() const;
  void Ring(int guests) const;

  void OnActivate() override { row = 0; }

 private:
  void OnStateChange(const Order::StateChange& change);

  std::vector<engine::AudioClip*> bells;  ///< From the second guest on.
  float within = 6;                       ///< So many seconds may pass between two.
  int row = 0;
  double last = 0;
};

}  // namespace Corvane
