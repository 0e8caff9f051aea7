#pragma once

#include <cstddef>

namespace Corvane {

class Guest;
class GuestQueue;
class MoveInOrder;
class Suite;

/// The line before a reception: who is next there, and who may pass whom.
class CheckInLine {
 public:
  /// A suite is being chosen for that guest, or for none.
  CheckInLine(const GuestQueue* queue, Guest* chosenFor) : queue(queue), chosenFor(chosenFor) {}

  /// What the guest who waits for a suite has ordered; null for all others.
  static const MoveInOrder* CheckInOf(const Guest& guest);
  static bool HasRightSuite(const MoveInOrder& stay);

  /// Whose turn it is. Somebody ahead who is still on the way is not waited for.
  Guest* FirstServable(const Guest* except = nullptr) const;
  Guest* FirstLeaving() const;
  /// For whom the next suite is chosen, when so many of those before have theirs already.
  Guest* NextForSuite(size_t before) const;

  /// The guest could have the room of its dreams at once, while whoever is first would have to wait for theirs.
  bool MayPass(const Guest& guest) const;
  Guest* FirstToPass() const;
  /// Who may pass, and dreams of such a suite.
  Guest* DreamerOf(const Suite& suite) const;

 private:
  const GuestQueue* queue;
  Guest* chosenFor;
};

}  // namespace Corvane
