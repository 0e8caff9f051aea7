#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// The goal is reached, and guests are still there: for a few seconds beds make themselves, the staff runs, gold falls,
/// and everybody pays double. It ends sooner when all have left.
engine::Routine LastOrders();

/// The whole staff does what the player need not see to: beds are made one by one, and whoever's suite is ready gets
/// it. True when somebody did.
bool LendAHand();

}  // namespace Corvane
