#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "level/orders/order.h"

namespace Corvane {

class OrderAsset;

/// Shows one more of its object's children for each served order of some kinds. A person in it looks like the guest.
/// It may be seen beside the guest first, and fly to its place from there.
class OrderTally : public engine::Component {
 public:
  static void Describe(engine::Type<OrderTally>& type);
  /// Each try of a level begins with none.
  void OnActivate() override;
  /// Begins again, with those of the next page and those for whom no child was left.
  void Renew();

 private:
  struct Served {
    std::string skin;
    engine::Vec3 place;
  };

  void Add(const Served& guest);
  void OnStateChange(const Order::StateChange& change);

  std::vector<OrderAsset*> orders;
  int page = 0;         ///< So many children are hidden by a new beginning, or all of them.
  float flight = 0;     ///< Seconds on the way from the guest.
  float wait = 0;       ///< Seconds beside the guest before that.
  engine::Vec2 beside;  ///< Where that is, seen from the guest's feet.
  std::vector<engine::Tween> flights;
  std::vector<Served> late;  ///< Those who came when all children were shown.
};

}  // namespace Corvane
