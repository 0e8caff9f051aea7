#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// The goal is reached, and guests are still there: for a few seconds the staff runs, gold falls, and everybody pays
/// double. It ends sooner when all have left, or when the player lets them wait.
engine::Routine LastOrders();

}  // namespace Corvane
