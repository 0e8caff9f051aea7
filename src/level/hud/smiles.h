#pragma once

#include <string>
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

  /// A smile that is gone: whose it was, and whether the room was to blame or the wait.
  struct Loss {
    engine::Ref<Guest> guest;
    std::string looks;  ///< The guest's skin.
    bool isLetDown = false;
  };

  /// All who have been looked after so far.
  int Guests() const { return int(guests.size()); }
  int Kept() const { return Guests() - int(losses.size()); }
  bool AreAllKept() const { return !guests.empty() && losses.empty(); }
  /// All for the reason that most had.
  std::vector<Loss> MainLosses() const;
  /// Somebody who can be seen to just before the smile goes; null when there is nobody.
  Guest* InDanger() const;
  /// What all of them pay when the level is won.
  int Prize() const { return coinsForAll; }

 private:
  void OnPrepare(const Level_Prepare&);
  void OnStateChange(const Order::StateChange& change);

  std::vector<engine::Ref<Guest>> guests;
  std::vector<Loss> losses;
  int coinsForAll = 0;
};

}  // namespace Corvane
