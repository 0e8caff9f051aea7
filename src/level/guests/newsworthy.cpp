/*
 * Lowers what a picture pays, step by step, while its guest is checking in and a right suite is
 * there for it. OnActivate remembers the full price and restarts the count of seconds from which
 * OnFrame works out the rest.
 */
#include "level/guests/newsworthy.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/time/clock.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"

namespace Corvane {

void Newsworthy::Describe(engine::Type<Newsworthy>& type) {
  type.Field("coins", &Newsworthy::coins)
      .Field("melting", &Newsworthy::melting)
      .Field("least", &Newsworthy::least)
      .Call("Coins", &Newsworthy::Coins);
}

void Newsworthy::OnActivate() {
  atFirst = coins;
  kept = 0;
}

void Newsworthy::OnFrame() {
  if (melting == 0) return;
  const MoveInOrder* stay = CheckInLine::CheckInOf(*InParents<Guest>());
  if (!stay || !CheckInLine::RightSuite(*stay)) return;
  kept += engine::Clock::Get().Delta();
  constexpr float toDecide = 1;  // It melts for whoever hesitates.
  constexpr int step = 10;
  // Worked out from atFirst each time, so rounding never adds up. With atFirst 100, melting 4 and
  // kept 4, 12 coins are lost, cut to 10, which leaves 90.
  coins = std::max(least, atFirst - int(float(melting) * std::max(0.0f, kept - toDecide)) / step * step);
}

void Newsworthy::OnLateFrame() {
  const engine::SceneObject* bearer = Object().Parent();
  // A mirrored parent is mirrored back: -1 times -1 is 1.
  Object().SetLocalScale({bearer && bearer->LocalScale().x < 0 ? -1.0f : 1.0f, 1});
}

}  // namespace Corvane
