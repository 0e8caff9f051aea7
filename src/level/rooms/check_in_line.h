#pragma once

#include <cstddef>

namespace Corvane {

class Guest;
class GuestQueue;
class MoveInOrder;
class Suite;

/// The line before a reception: who is next there, who may pass whom, and who gets which suite.
class CheckInLine {
 public:
  /// For whom a suite is being chosen, and whom the player has tapped to get the next one. Null is nobody.
  explicit CheckInLine(const GuestQueue* queue, Guest* chosenFor = nullptr, const Guest* tapped = nullptr)
      : queue(queue), chosenFor(chosenFor), tapped(tapped) {}

  /// What the guest who waits for a suite has ordered; null for all others.
  static MoveInOrder* CheckInOf(const Guest& guest);
  /// The same for those who are still on the way to the desk, too.
  static MoveInOrder* WishOf(const Guest& guest);
  /// The free one that the guest would love most, or null.
  static Suite* RightSuite(const MoveInOrder& stay);
  /// Of those who belong to a desk: it has come to pay, or is on the way, and nobody has served it yet.
  static bool IsStillToPay(const Guest& guest);
  /// Nobody can do anything for somebody whose room is still taken, until double pay begins.
  static bool CouldBeServed(const Guest& guest);

  /// Who has come to pay.
  Guest* FirstPayer() const;
  /// The same, or else whoever is on the way to it.
  Guest* NextToPay() const;
  /// Whose turn it is: whoever pays comes first. Somebody ahead who is still on the way is not waited for.
  Guest* FirstServable() const;
  /// For whom the next suite is chosen, when so many of those before have theirs already.
  Guest* NextForSuite(size_t before = 0) const;
  /// Whom the player has tapped to get the next one, even if still on the way to its place; or null.
  Guest* Picked() const;
  /// The same, unless it would cost a heart. Then the suite is for somebody who would love it.
  Guest* PickedFor(const Suite& suite) const;

  /// The guest could have the room of its dreams at once, while whoever waits first for a suite would have to go on, or
  /// to sigh.
  bool MayPass(const Guest& guest) const;
  Guest* FirstToPass() const;
  /// Who is served before the next one, since they may pass or would be kept waiting beside the room of their dreams.
  Guest* WhoGoesBeforeNext() const;

  /// Who is meant by a tap on a free suite, unless it is whoever was picked: who would love it most, and without any,
  /// the first one who would live anywhere. Those who have another one kept for them come last.
  Guest* DreamerOf(const Suite& suite) const;
  /// Who would be glad to go to the free suite as soon as it is tapped, even from the way to the line; or null.
  Guest* NextFor(const Suite& suite) const;
  /// For whom one that is not free yet could be kept, also if they are still on the way to the desk.
  Guest* WhoCouldWaitFor(const Suite& suite) const;
  /// Whom the player has tapped to get the next one, if a tap on this one that is not free yet keeps it for them.
  Guest* PickedToWaitFor(const Suite& suite) const;
  /// For whom a tap keeps it: whoever was picked comes first, and nobody who could have another one at once.
  Guest* WhoIsToWaitFor(const Suite& suite) const;

 private:
  /// The first one who is known to dream of such a suite, and has none kept.
  Guest* WhoWouldLove(const Suite& suite) const;
  /// At its place in line, or a step from it.
  bool IsNearlyThere(const Guest& guest) const;

  const GuestQueue* queue;
  Guest* chosenFor;
  const Guest* tapped;
};

}  // namespace Corvane
