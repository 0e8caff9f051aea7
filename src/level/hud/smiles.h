#pragma once

#include <vector>

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

class Guest;
struct Level_Prepare;

/// Everybody comes with a smile, and loses it for good by waiting too long or missing the room of their dreams. A level
/// in which nobody did is perfect.
class Smiles final : public engine::Component {
 public:
  static void Describe(engine::Type<Smiles>& type);

  /// All who have been looked after so far.
  int Guests() const { return int(guests.size()); }
  int Kept() const { return Guests() - int(sad.size()); }
  bool AreAllKept() const { return !guests.empty() && sad.empty(); }
  /// What that pays when the level is won.
  int Prize() const { return coinsForAll; }

 private:
  void OnPrepare(const Level_Prepare&);
  void OnStateChange(const Order::StateChange& change);

  using List = std::vector<engine::Ref<Guest>>;
  List guests, sad;
  int coinsForAll = 0;
};

}  // namespace Corvane
