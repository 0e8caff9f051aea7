#pragma once

namespace Corvane {

/// Takes the player to another hotel, which is loaded behind the loading screen.
void EnterHotel(int region, int location);

}  // namespace Corvane
