#pragma once

#include "engine/describe/type.h"
#include "engine/input/pointer.h"
#include "engine/scene/ref.h"
#include "engine/time/tween.h"

namespace engine {
class ClipPlayer;
}  // namespace engine

namespace Corvane {

class Guest;
class ReceptionDesk;
class Suite;

/// For whom a suite is kept until it is free, and the card on its wall that shows it.
class Booking {
 public:
  static void Describe(engine::Type<Booking>& type);
  /// The suite that is kept for the guest, or null.
  static Suite* SuiteOf(const Guest& guest);

  explicit Booking(Suite& suite) : suite(suite) {}

  /// Who goes there as soon as it is free, since the player has tapped it for them; or null.
  Guest* KeptFor() const;
  /// For the next one who would love it, if there is any and nobody else is to have it. False when nobody gets it now.
  bool KeepForNext();
  /// The same for whoever comes in a moment, since the player has tapped it a little early.
  void KeepForNewcomer();
  /// A tap on its wall would keep it for somebody.
  bool WouldBeKept() const;
  /// Its new owner has come in place of whoever it is kept for. True when that is the same.
  bool GiveTo(Guest& owner);
  void Cancel() { next = nullptr; }
  /// In each frame: a free suite goes to whoever it is kept for, or who would else wait for another one in vain.
  void Watch();

  void UpdateCard();
  /// Where a card hangs once it is kept for somebody.
  engine::SceneObject& CardPlace() const;
  /// The place where the card will hang asks for a tap, whoever's head is before it just then.
  bool IsEmptyCard(const engine::PointerEvent& tap) const;
  /// False without a face that could.
  bool Nod();

 private:
  bool MayBeKept(const ReceptionDesk& desk) const;
  /// The guest is glad to know.
  void KeepFor(Guest& guest);
  /// In place of whoever it is kept for now.
  void CountDream(const Guest& guest) const;
  /// A taken one whose next guest would like this one as much; or null. None, while others in line could be sent here.
  Suite* KeptInVain() const;
  /// Its next guest comes here instead, and their card flies ahead.
  void TakeOver(const Suite& other);

  Suite& suite;
  engine::Ref<Guest> next;
  engine::Ref<engine::ClipPlayer> card;        ///< With the face of whoever it is kept for, or who is on the way there.
  engine::Ref<engine::SceneObject> emptyCard;  ///< Seen while a tap would hang up such a card.
  engine::Tween cardFlight;
  double freeSince = 0;  ///< And kept for nobody.
  double openUntil = 0;  ///< For newcomers.
};

}  // namespace Corvane
