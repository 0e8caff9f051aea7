#pragma once

#include "engine/time/routine.h"

namespace Corvane {

/// So long the player can serve guests once the goal is reached, in seconds.
float LastOrdersLast();

/// The goal is reached, and guests are still there: beds make themselves, and whoever waits stands still, has their
/// wish at once when tapped, and pays double. A hand shows whom to tap whenever the player hesitates. The seconds that
/// are left begin with the first tap, or soon without it. It ends sooner when nobody wants anything any more.
engine::Routine LastOrders(float& left);

/// All who can still pay run from now on.
void HurryGuests();

/// Whoever has been promised something has it at once, and what the staff carries goes to those who want it. All other
/// errands are dropped. When the time is up, that goes for everybody with a wish. It is one guest after the other, as
/// some are counted.
engine::Routine GrantWhatIsUnderWay();

}  // namespace Corvane
