/*
 * Counts completed orders in a row and plays a bell from the second one on. Each frame adds up the
 * time in which no servant is busy though a guest could be served, and an order that ends either
 * lengthens the row or breaks it.
 */
#include "level/hud/served_in_a_row.h"

#include <algorithm>

#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/staff/servant.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells).Field("within", &ServedInARow::within);
  Hears(type, &ServedInARow::OnPrepare, &ServedInARow::OnStateChange);
}

void ServedInARow::OnPrepare(const Level_Prepare&) {
  row = 0;
  idle = 0;
}

void ServedInARow::OnFrame() {
  const bool isAtWork = engine::AtWork<Servant>::First([](const Servant& one) { return one.IsBusy(); });
  if (!isAtWork && engine::AtWork<Guest>::First(&CheckInLine::CouldBeServed)) idle += engine::Clock::Get().Delta();
}

/// Whoever has got another room than that of their dreams.
static bool IsLetDown(const Order& order) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(&order);
  return stay && !stay->IsMoveOut() && stay->guest && stay->guest->IsLetDown();
}

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE && change.state != Order::State::EXPIRED) return;
  if (change.state == Order::State::EXPIRED || IsLetDown(*change.order)) return Break();
  // Idle time is judged only when the next order is completed, so Length() keeps the old row until
  // then. That order still counts, as the first of a new row.
  if (row > 0 && idle > within) Break();
  ++row;
  idle = 0;
  Ring(row);
}

void ServedInARow::Break() {
  // After closing, the row survives a break and goes on growing.
  if (!LevelController::Closing()) row = 0;
}

void ServedInARow::Ring(int guests) const {
  if (guests < 2 || bells.empty()) return;
  // With three bells, rows of 2, 3 and 4 pick bells 0, 1 and 2, and longer rows stay at 2.
  engine::AudioClip* bell = bells[std::min<size_t>(guests - 2, bells.size() - 1)];
  Get<engine::AudioSource>()->PlayOneShot(bell);
}

}  // namespace Corvane
