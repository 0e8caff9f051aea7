#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// The goal is reached, and some guests still wait: for a few seconds the staff runs, and everybody pays double.
/// It ends sooner when nobody is left to serve, or when the player only looks on.
engine::Routine LastOrders();

}  // namespace Corvane
