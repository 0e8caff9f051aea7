/*
 * Deals a level's orders among its directed guests and makes those guests ahead of play. Prepare
 * resets both hand-out positions, deals the counts, runs the behavior tree and spawns the directed
 * guests one per frame, each with a Logic tree taking a count through PopNextRandomOrderCount.
 * PopNextDirectedGuest then hands the guests out in the order they were made. The static instance
 * is taken over in OnActivate and given up in OnDeactivate.
 */
#include "level/flow/level_director.h"

#include "engine/base/random.h"
#include "engine/collections/object_pool.h"
#include "engine/describe/assets.h"
#include "engine/scene/template.h"
#include "engine/tree/variable.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "level/flow/waves.h"
#include "level/guests/guest.h"
#include "level/guests/spawn_guest.h"
#include "level/hud/stage_ui.h"

namespace Corvane {

using engine::BehaviorTree;
using engine::Random;

void LevelDirector::Describe(engine::Type<LevelDirector>& type) {
  type.Field("stations", &LevelDirector::stations)
      .Field("lastOrders", &LevelDirector::lastOrders)
      .Field("lastScene", &LevelDirector::lastScene)
      .Field("fixedOrderCounts", &LevelDirector::fixedOrderCounts)
      .Field("directedGuestCount", &LevelDirector::directedGuestCount)
      .Field("totalOrders", &LevelDirector::totalOrders);
  Hears(type, &LevelDirector::OnLevelReset);
}

const engine::Template* LevelDirector::File(const std::string& name) {
  const HotelConfig* hotel = HotelConfig::Instance();
  return hotel ? engine::Assets::Get().Load<engine::Template>(hotel->Folder() + "/levels/" + name) : nullptr;
}

// Lays down the fixed counts first, deals the remaining orders at random among the places behind
// them, then shuffles all places. With 4 guests, 7 orders and fixed {3, 1}, 3 orders remain, so
// {3, 1, 0, 0} may become {3, 1, 2, 1} before the shuffle. A guest can end up with 0.
std::vector<int> LevelDirector::OrderCountDistribution::Distribute(int guests, int orders,
                                                                   const std::vector<int>& fixed) {
  if (guests <= 0) return {};
  std::vector<int> counts = fixed;
  for (int count : fixed) orders -= count;
  const int first = int(fixed.size());
  // Fixed counts may fill every place only if no orders remain, or the loop below would have no
  // place to draw.
  if (first > guests || (first == guests && orders > 0))
    throw std::invalid_argument("a level's director has more orders to deal than directed guests to place them");
  counts.resize(size_t(guests));
  for (; orders > 0; --orders) ++counts[size_t(Random::Get().Range(first, guests))];
  for (int i = 0; i < guests; ++i) std::swap(counts[size_t(i)], counts[size_t(Random::Get().Range(i, guests))]);
  return counts;
}

BehaviorTree* LevelDirector::Behavior() const { return Get<BehaviorTree>(); }

void LevelDirector::OnActivate() {
  LevelDirector* other = Instance();
  if (other && other != this && other->ActiveAndEnabled()) other->Object().SetActive(false);
  instance = this;
  engine::GlobalVariables::Get().variables.Set("LevelDirector", engine::Ref<engine::SceneObject>(Object()));
  if (BehaviorTree* tree = Behavior()) tree->Variables().Update("directedGuestCount", directedGuestCount);
}

void LevelDirector::OnDeactivate() {
  // A director switched off after another took over must not clear the newer instance.
  if (instance == this) instance = nullptr;
}

void LevelDirector::Finish() {
  StopRoutines();
  if (auto* waves = Get<Waves>()) waves->StopRoutines();
  if (BehaviorTree* tree = Behavior()) tree->Stop();
  for (const auto& part : Object().Children())
    if (auto* tree = part->Get<BehaviorTree>()) tree->Stop();
}

void LevelDirector::OnLevelReset(const Level_Reset&) { Object().SetActive(false); }

/// Makes the guests whom a tree just lets in, and bubbles for half of all who come.
static void PreloadOrdinaryGuests(const std::vector<SpawnGuest*>& spawners, const Waves* waves) {
  int guests = waves ? waves->GuestCount() : 0;
  for (SpawnGuest* spawner : spawners) {
    if (spawner->IsDirected()) continue;
    spawner->ClearPrespawned();
    spawner->PreloadAndSpawn();
    ++guests;
  }
  // Half is rounded down: 6 guests from waves and 3 ordinary spawners make 9, so each pool
  // reserves 4.
  if (StageUI* display = StageUI::Instance())
    for (const auto& [role, pool] : display->bubbles)
      if (pool) pool->Reserve(guests / 2);
}

engine::Routine LevelDirector::Prepare() {
  prepared = false;
  orderCountIndex = nextDirected = 0;
  // Guests left from an earlier preparation are destroyed unless they are active. The exchange
  // empties the list, in step with nextDirected going back to 0.
  for (const auto& guest : std::exchange(directedPreloads, {}))
    if (guest && !guest->ActiveSelf()) guest->Destroy();
  orderCounts = OrderCountDistribution::Distribute(directedGuestCount, totalOrders, fixedOrderCounts);

  std::vector<SpawnGuest*> spawners;
  if (BehaviorTree* tree = Behavior()) {
    tree->Run();
    spawners = tree->Tasks<SpawnGuest>();
  }
  std::erase_if(spawners, [](const SpawnGuest* one) { return one->Disabled(); });
  PreloadOrdinaryGuests(spawners, Get<Waves>());

  const auto directed = std::ranges::find_if(spawners, &SpawnGuest::IsDirected);
  if (directedGuestCount > 0 && directed == spawners.end())
    throw std::logic_error(Object().Path() + " has directed guests, but no task that lets them come");
  for (int i = 0; i < directedGuestCount; ++i) {
    engine::SceneObject* guest = (*directed)->Spawn();
    if (!guest) break;
    // A guest without a Logic tree uses up no count, so the next guest gets it.
    if (BehaviorTree* life = BehaviorTree::Find(*guest, "Logic"))
      life->Variables().Set("orders", PopNextRandomOrderCount());
    // Being inactive also marks the guest as unused, which is what the next Prepare goes by.
    guest->SetActive(false);
    directedPreloads.emplace_back(guest);
    co_await engine::NextFrame();
  }
  prepared = true;
}

// Passes over references that have become empty, so fewer guests may come out than were made.
engine::SceneObject* LevelDirector::PopNextDirectedGuest() {
  while (nextDirected < directedPreloads.size())
    if (const auto& next = directedPreloads[nextDirected++]) return next.Get();
  return nullptr;
}

// Prepare draws from the same list, so later calls get what it left over. Past the end, a warning
// is logged and the guest gets 0 orders.
int LevelDirector::PopNextRandomOrderCount() {
  if (orderCountIndex < orderCounts.size()) return orderCounts[orderCountIndex++];
  engine::Log::Warning("Index was outside the bounds of the array.");
  return 0;
}

void LevelDirector::SendEventToAllGuests(const std::string& name, const std::vector<engine::Value>& arguments) {
  // Whoever listens says how many it wants, and the first empty one ends them.
  const std::span<const engine::Value> given(arguments.begin(), std::ranges::find_if(arguments, &engine::Value::Empty));
  for (Guest* guest : engine::AtWork<Guest>::All()) BehaviorTree::SendEventTo(guest->Object(), name, given);
}

}  // namespace Corvane
