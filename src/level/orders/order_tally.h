#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

class OrderAsset;

/// Shows one more of its object's children for each served order of some kinds. A person in it looks like the guest.
class OrderTally : public engine::Component {
 public:
  static void Describe(engine::Type<OrderTally>& type);
  /// Each try of a level begins with none.
  void OnActivate() override;
  /// Begins again, with those for whom no child was left.
  void Renew();

 private:
  void Add(const std::string& skin);
  void OnStateChange(const Order::StateChange& change);

  std::vector<OrderAsset*> orders;
  bool smiling = false;           ///< Only those of guests who have kept their smile.
  std::vector<std::string> late;  ///< How those look who came when all children were shown.
};

}  // namespace Corvane
