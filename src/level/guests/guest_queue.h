#pragma once

#include <memory>

#include "level/guests/character_queue.h"
#include "level/guests/guest.h"

namespace Corvane {

class SeatPool;
struct Level_Won;

/// The line of guests before a desk. Those who would find no seat wait outside until they are told "hardQueue-ready".
/// Only the first open order of the line can be served. Those who are still on their way keep nobody waiting.
///
/// With `LeavingFirst`, those who give a suite back go before those who want one. Else nobody could move when all
/// suites belong to guests further down the line. Where there are `leavingSeats`, they stand there, and nobody has to
/// step back for them. Likewise `doorSeats` are for those who are still to be called in. Who is late goes before others
/// who want a suite. Whoever comes once the goal is reached has a place of their own at the party, while there are any.
class GuestQueue : public CharacterQueueBase<Guest> {
 public:
  static void Describe(engine::Type<GuestQueue>& type);

  /// One service is for all of them.
  bool IsServedTogether() const { return Together; }

  static inline bool UseHardQueue = true;

  bool HasFreeSeat() const { return queue.size() < seats.size(); }
  /// True, and the guest is told, when it may go in at once.
  bool EnqueueHard(Thing person);
  /// True when the guest has a seat.
  bool Enqueue(Thing person) override;
  void Release(Thing person) override;
  Thing GetSeat(Thing occupant) const override;
  bool IsEmpty() const override { return queue.empty() && hardQueue.empty(); }

  /// Who leaves or is late goes before those who have time, but for one who is being served. Whoever finds somebody
  /// late in front of them is told "let-pass".
  void LetPass(const Who& urgent);
  /// The guest goes before that one, who is told "let-pass" unless it gives a suite back.
  void LetPass(const Who& guest, Who before);
  /// Who listens; null when nobody there has the time, or others chat.
  Thing ChatWithWhoIsAhead(Thing person);
  /// After a change of one guest's order, or of the line.
  void UpdateOrderLocks(const std::shared_ptr<Order>& changed);

  void Reset() override;
  void ForceReset();

  void OnStart() override;

 private:
  void OnLevelReset(const Level_Reset&) { Reset(); }
  /// Whoever stands in line stays there for the party.
  void OnWon(const Level_Won&);

  /// Of the line as one sees it.
  struct Place {
    Who guest;  ///< Null once they have gone.
    bool isLeaving;
  };

  void TakePlace(const Who& guest);
  /// Who is nearer to the desk goes further along it, so that nobody passes behind somebody who pays.
  void SortThoseOnTheWay();
  void LeavePlace(const Who& guest);
  /// The others outside move up.
  void LeaveDoor(const Who& guest);
  /// Tells those outside for whom there are seats now.
  void CallIn();
  /// Those who leave may have seats of their own.
  size_t SeatsTaken() const;

  std::vector<Place> places;        ///< Who passes others is served first, but stays there.
  std::vector<Who> hardQueue;       ///< Who waits outside.
  std::vector<Thing> leavingSeats;  ///< For those who give a suite back.
  std::vector<Thing> doorSeats;     ///< For those outside; without them they stay where they came in.
  engine::Ref<SeatPool> party;
  double chatUntil = 0;
  bool ReadyOnFirstServed = false;  ///< The next one's turn comes when the first was served, before it has left.
  bool IgnoreReset = false;
  bool LeavingFirst = false;
  bool Together = false;
};

}  // namespace Corvane
