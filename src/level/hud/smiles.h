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

  /// How somebody is remembered.
  struct Face {
    engine::Ref<Guest> guest;
    std::string looks;  ///< The guest's skin.
    bool isSmiling = true;
    bool isLetDown = false;                  ///< By the room, not by the wait.
    const engine::Sprite* missed = nullptr;  ///< What came too late, or was dreamt of.
  };

  /// Of all who have been looked after so far, in the order in which that began.
  const std::vector<Face>& Faces() const { return faces; }
  int Kept() const;
  bool AreAllKept() const { return !faces.empty() && Kept() == int(faces.size()); }
  /// Those who have lost their smile.
  std::vector<Face> Lost() const;
  /// Somebody who can be seen to just before the smile goes; null when there is nobody.
  Guest* InDanger() const;
  /// What all of them pay when the level is won.
  int Prize() const { return coinsForAll; }

 private:
  void OnPrepare(const Level_Prepare&);
  void OnStateChange(const Order::StateChange& change);

  std::vector<Face> faces;
  int coinsForAll = 0;
};

}  // namespace Corvane
