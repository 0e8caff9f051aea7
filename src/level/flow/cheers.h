#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// So long a payment takes from the guest to the goal's bar, in seconds.
inline constexpr float paymentLands = 1.8f;

/// Somebody of the staff serves a guest or is on the way to one, and needs no tap for it.
bool IsAnyoneServed();

/// The end of a won level. All wishes that are still seen are granted in one burst, and families get their picture.
/// Then nobody wants anything any more, and all cheer.
engine::Routine FinishErrands();

/// Then the staff cheers, too.
engine::Routine Cheer();

}  // namespace Corvane
