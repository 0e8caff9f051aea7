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

  /// Guests who have been looked after so far.
  int Guests() const { return int(faces.size()); }
  int Kept() const;
  bool AreAllKept() const { return !faces.empty() && Kept() == Guests(); }
  /// Somebody who can be seen to just before the smile goes; null when there is nobody.
  Guest* InDanger() const;
  /// What all of them pay when the level is won.
  int Prize() const { return coinsForAll; }

 private:
  void OnPrepare(const Level_Prepare&);
  void OnStateChange(const Order::StateChange& change);

  struct Face {
    engine::Ref<Guest> guest;
    bool isSmiling = true;
  };

  std::vector<Face> faces;
  int coinsForAll = 0;
};

}  // namespace Corvane
