#pragma once

#include "level/guests/passing.h"

namespace Corvane {

class ReceptionDesk;

/// Lies over a guest on the way to pay and at the desk, so that a tap on them is for that, unless it is for a suite
/// that they pass. Likewise it lies over whoever waits at the door, and over all who come during double pay, when one
/// tap serves them.
class Payer : public Passing {
 public:
  static void Describe(engine::Type<Payer>& type);

  void OnFrame() override;

 protected:
  Claim ClaimOf(const engine::SceneObject& touched) const override;
  void OnTapped(engine::PointerEvent& event) override;

 private:
  ReceptionDesk* Desk() const;

  engine::Ref<engine::SceneObject> tapped;  ///< Seen on the way, once a tap is remembered for later.
};

}  // namespace Corvane
