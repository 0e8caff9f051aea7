#pragma once

#include "values/off_timer.h"

namespace Corvane {

namespace Progress {
struct State;
}

/// What each opened hotel earns by itself. It waits to be collected by hand, and then the next wait begins.
class IncomesController {
 public:
  static constexpr int HotelsIncomeCooldown = 14402;  ///< Seconds between two collections.

  explicit IncomesController(Progress::State& state) : state(state) {}

  /// Tells everyone how long each hotel takes.
  void Update();
  /// Null for a location that is not open. What no longer ticks can be collected.
  OffTimer* FindIncomeTimer(int region, int location);
  /// Pays the income into the location's own region, unless it has to be waited for.
  bool TryGetIncome(int region, int location, int& addedCoinsAmount);
  /// Whether a hotel of the furthest region has an income ready.
  bool IsNotificationOn();
  /// For testers.
  void PlusTime(float hours);

 private:
  Progress::State& state;
};

}  // namespace Corvane
