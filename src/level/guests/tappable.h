#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Guest;
class Interactable;
class ReceptionDesk;
class Suite;

/// A tap on a guest is for them, unless they want nothing, or can wait while somebody else needs a suite.
/// What they will want only later is remembered until then.
class Tappable : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<Tappable>& type) { type.Call("Remember", &Tappable::Remember); }
  /// Sends the staff, at once or as soon as the guest wants something.
  void Send();
  /// Sends them as soon as the guest has its next wish.
  void Remember() { isRemembered = true; }
  /// Somebody was sent with what the guest wants, or will be.
  bool IsSeenTo() const;
  /// The suite `behind` has more use for the tap, as they only pass it, or whoever waits for one, as they want nothing
  /// there any more, or was tapped to get it.
  bool GivesWay(const Suite* behind) const;

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnFrame() override;

 private:
  /// Of several under the finger, whoever wants something now is meant, and of those whoever is nearest.
  enum class Want { Nothing, Later, Now };
  Want Wants() const;
  Guest& Owner() const;
  /// Where its order is served; null while it has none.
  Interactable* Station() const;
  bool IsOnTheWayTo(const ReceptionDesk* desk) const;
  void OnTapped(engine::PointerEvent& event);

  bool isRemembered = false;
};

}  // namespace Corvane
