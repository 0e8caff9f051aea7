#pragma once

#include "level/objectives/level_objective.h"

namespace Corvane {

struct Objective_GuestArrived;
struct Objective_GuestServed;

/// So many guests come to the level; it is lost when the last of them has been served and the score is not reached.
class IGuestObjective : public ILevelObjective {
 public:
  ~IGuestObjective() override;

  ObjectiveType Type() const override { return ObjectiveType::Guests; }
  bool IsActive() const override { return totalGuests > 0; }
  bool IsComplete() const override { return true; }
  /// Those who are left cannot bring what is missing of the score.
  bool ForceLevelEnd() const override;
  void Reload(const LevelInfo& level) override;
  void Reset() override { guestsServed = guestsSpawned = 0; }
  void Start() override;

  int TotalGuests() const { return totalGuests; }
  int GuestsServed() const { return guestsServed; }
  int GuestsSpawned() const { return guestsSpawned; }

  /// Not all of them have come yet, or nobody knows how many there are.
  bool ExpectsMore() const { return !IsActive() || guestsSpawned < totalGuests; }

  // These tell everyone.

  void SetGuestsServed(int value);
  void SetGuestsSpawned(int value);

  /// Those who are there, or will come, and might still add to the score.
  int GuestsLeft() const;
  /// Too few are left for a goal to which each of them adds one at most.
  bool IsGoalOutOfReach() const;

  /// All who are there and can be served at once would reach it together.
  bool IsGoalWithinReach() const;

  bool IsAddGuestAvailable() const;
  /// More guests come than the designer set, if the hotel can have them.
  void AddGuests(int amount);

 private:
  void OnGuestServed(const Objective_GuestServed&) { SetGuestsServed(guestsServed + 1); }
  void OnGuestArrived(const Objective_GuestArrived&) { SetGuestsSpawned(guestsSpawned + 1); }

  int totalGuests = 0, guestsServed = 0, guestsSpawned = 0;
};

}  // namespace Corvane
