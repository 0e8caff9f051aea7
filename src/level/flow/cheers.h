#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// So long a payment takes from the guest to the goal's bar, in seconds.
inline constexpr float paymentLands = 1.8f;

/// Somebody of the staff serves a guest or is on the way to one, and needs no tap for it.
bool IsAnyoneServed();

/// The end of a won level. What the staff is about to bring is still brought, and who stands at the desk pays or gets a
/// room. All others who wait for something leave a tip at once, which is added to `tips`.
engine::Routine FinishErrands(int& tips);

/// Then everybody cheers, and whoever waits even now leaves a tip, too.
engine::Routine Cheer(int& tips);

}  // namespace Corvane
