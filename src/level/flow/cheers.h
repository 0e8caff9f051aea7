#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// So long a payment takes from the guest to the goal's bar, in seconds.
inline constexpr float paymentLands = 1.8f;

/// Somebody of the staff serves a guest or is on the way to one.
bool IsAnyoneServed();

/// The end of a won level. Whoever still waits cheers: one wish after the other pops and leaves a tip, which is added
/// to `tips`. A tap has all that done in a moment. Meanwhile the staff brings what it is about to bring.
engine::Routine Cheer(int& tips);

}  // namespace Corvane
