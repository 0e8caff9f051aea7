#pragma once

#include <algorithm>
#include <deque>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

class Character;
class RoomBase;
struct Level_Reset;

/// Seats that people take as they come, each any free one, the first of them, the nearest, or only their own. Who finds
/// none waits, and is told "seat-ready".
class SeatPool : public engine::Component {
 public:
  using Thing = engine::Ref<engine::SceneObject>;

  static void Describe(engine::Type<SeatPool>& type);

  bool HasFreeSeats() const { return !freeSeats.empty(); }
  bool HasSeat(Thing occupant) const;
  /// One that is free, or the one that it has.
  bool HasSeatFor(Thing occupant) const;
  /// Always the same one for the same person; the room when all are taken, or none.
  Thing TakeSeat(Thing occupant);
  /// The same with the last free one.
  Thing TakeLastSeat(Thing occupant);
  /// Whoever belongs to that place has the seat there, if there is one.
  void KeepSeatAt(Thing occupant, Thing place);
  void ReleaseSeat(Thing occupant);
  void Reset();

  void OnStart() override;
  /// Who is gone needs no seat.
  void OnFrame() override;

 private:
  void OnLevelReset(const Level_Reset&);
  Thing Take(Thing occupant, std::vector<Thing>::iterator seat);
  bool IsFor(const Thing& seat, const Thing& occupant) const;
  size_t NumberOf(const Thing& seat) const { return size_t(std::ranges::find(seats, seat) - seats.begin()); }

  std::vector<Thing> seats;
  engine::Ref<RoomBase> room;
  bool ignoreReset = false, inOrder = false, nearest = false;
  bool personal = false;  ///< Each is named after the looks of the one whom it is for.
  int behind = 0;         ///< So many of the last ones are taken in their order, by those who find no other.

  std::vector<Thing> freeSeats;
  std::vector<std::pair<Thing, Thing>> takenSeats;  ///< Who has which.
  std::deque<engine::Ref<Character>> queue;
};

}  // namespace Corvane
