/*
 * Runs the waiting time of each open location's passive income and pays it out on request. The
 * timers live in the progress state, which is shared by reference, so this class keeps no copy of
 * them. A payment starts the next wait and goes through BalanceController.
 */
#include "player/money/incomes_controller.h"

#include <algorithm>

#include "configuration/confs_holder.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_state.h"
#include "services/analytics/analytics_utils.h"

namespace Corvane {

// Both loops go by index and look the location up again at each step, because growing the lists
// could invalidate iterators. The inner loop ends at the first index that has no location.
void IncomesController::Update() {
  // Whoever hears of it may open another location.
  for (int region = 0; region < int(state.regions.size()); ++region)
    for (int location = 0; Progress::Location* found = state.FindLocation(region, location); ++location) {
      found->incomeTimer.CorrectStart();
      EventManager::Fire(Income_TimerChange{found->name, found->incomeTimer});
    }
}

OffTimer* IncomesController::FindIncomeTimer(int region, int location) {
  Progress::Location* found = state.FindLocation(region, location);
  return found ? &found->incomeTimer : nullptr;
}

// Needs the location to be both configured and open, with its timer at rest; otherwise the amount
// stays 0.
bool IncomesController::TryGetIncome(int region, int location, int& addedCoinsAmount) {
  addedCoinsAmount = 0;
  const LocationInfo* info = ConfsHolder::Current()->TryGetLocationInfo(region, location);
  OffTimer* timer = FindIncomeTimer(region, location);
  if (!info || !timer || timer->IsTicking()) return false;
  // The wait of 14402 seconds, 4 hours and 2 seconds, begins before the payment, so a second
  // request made while coins are being added finds the timer ticking.
  timer->Start(TimeDelta::FromSec(HotelsIncomeCooldown));
  addedCoinsAmount = info->coinsIncome;
  BalanceController::Instance()->AddCoins(addedCoinsAmount, {AnalyticsUtils::Source::HotelPassive}, region);
  return true;
}

// Checks for emptiness before back(), which needs an element. With three regions, only the
// locations of region 2 are looked at.
bool IncomesController::IsNotificationOn() {
  return !state.regions.empty() &&
         std::ranges::any_of(state.regions.back().locations,
                             [](const Progress::Location& location) { return !location.incomeTimer.IsTicking(); });
}

void IncomesController::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  for (Progress::Region& region : state.regions)
    for (Progress::Location& location : region.locations) location.incomeTimer.PlusTime(hours);
}

}  // namespace Corvane
