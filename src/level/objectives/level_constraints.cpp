/*
 * Constraints listen for expired orders from construction to destruction, while Reload decides per
 * level whether they count.
 */
#include "level/objectives/level_constraints.h"

#include "configuration/level_info.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "level/orders/order_asset.h"

namespace Corvane {

void ILevelConstraint::SetIsFailed(bool value) {
  // The new value is stored before the event goes out, so listeners already read it; failing twice
  // tells them once.
  if (std::exchange(isFailed, value) != value) EventManager::Fire(Objective_Update{Type()});
}

void INoTrashObjective::Reload(const LevelInfo& level) { isActive = level.noTrash; }

INoBanished::INoBanished() { EventManager::Subscribe(this, &INoBanished::OnOrderExpired); }
INoBanished::~INoBanished() { EventManager::Drop(this); }
void INoBanished::Reload(const LevelInfo& level) { isActive = level.noBanished; }

void INoBanished::OnOrderExpired(const Objective_OrderExpired& event) {
  const HotelConfig* hotel = HotelConfig::Instance();
  // Without a hotel nothing counts as banished. The failure is noted even when the level does not
  // have this constraint, as isActive is not asked.
  if (hotel && std::ranges::count(hotel->banishOrders, event.Order->asset)) SetIsFailed(true);
}

INoExpiredObjective::INoExpiredObjective() { EventManager::Subscribe(this, &INoExpiredObjective::OnOrderExpired); }
INoExpiredObjective::~INoExpiredObjective() { EventManager::Drop(this); }
void INoExpiredObjective::Reload(const LevelInfo& level) { isActive = level.noExpire; }

}  // namespace Corvane
