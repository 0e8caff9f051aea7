#pragma once

#include <deque>

#include "engine/base/math.h"
#include "engine/scene/ref.h"

namespace Corvane {

class Guest;
class GuestQueue;
class Interactable;

/// Whom a tap at a desk is meant for. The line moves up after whoever leaves it, perhaps while a finger is on its way
/// to somebody there.
class FingerAim {
 public:
  /// To be called in each frame.
  void Watch(const Interactable& desk);
  /// Who waits there or is on the way to pay, or null.
  Guest* GuestAt(engine::Vec3 point, const Interactable& desk, const GuestQueue* queue) const;
  /// Somebody stood there until a moment ago, and has paid.
  bool HasJustPaid(engine::Vec3 point) const;

 private:
  /// How far the point is from where the player saw the guest; infinite when that one is not meant.
  float Distance(const Guest& guest, engine::Vec3 point) const;

  struct Sighting {
    engine::Ref<Guest> guest;
    engine::Vec3 place;
    double since;
  };
  std::deque<Sighting> seen;    ///< As long as the player cannot have noticed that they have moved.
  std::deque<Sighting> payers;  ///< Where those stood who wanted to pay, for as long as a finger may be on its way.
};

}  // namespace Corvane
