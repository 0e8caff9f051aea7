#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Lies over a guest who walks past others and past suites, so that a tap there may be meant for any of them.
class Passing : public engine::Component, public engine::PointerDownHandler {
 public:
  /// The last of these that lies under the finger is meant, and of several the one in front: whoever is there, a suite
  /// that somebody would go to, and a wish.
  enum class Claim { None, Person, Suite, Wish };

  void OnPointerDown(engine::PointerEvent& event) override;

 protected:
  /// None lets taps through.
  virtual Claim ClaimOf(const engine::SceneObject& touched) const = 0;
  virtual void OnTapped(engine::PointerEvent& event) = 0;

 private:
  static Claim ClaimOf(const engine::RaycastHit& hit, engine::Vec2 finger);
};

}  // namespace Corvane
