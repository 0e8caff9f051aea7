/*
 * Brings guests into the level as a task of a behavior tree. The slot preSpawned links its parts:
 * OnStart fills it with a guest from the director, PreloadAndSpawn with one made ahead, and OnTick
 * switches that guest on and empties the slot. Otherwise OnTick may make guests itself through
 * Spawn. AdditionalGuestSpawner uses the same Spawn on a short-lived task that no tree runs.
 */
#include "level/guests/spawn_guest.h"

#include "engine/scene/template.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/guests/guest_asset.h"
#include "level/rooms/suite.h"

namespace Corvane {

using engine::TaskStatus;

void SpawnGuest::NamedVariable::Describe(engine::Type<NamedVariable>& type) {
  type.Field("name", &NamedVariable::name).Field("value", &NamedVariable::value);
}

void SpawnGuest::Describe(engine::Type<SpawnGuest>& type) {
  type.Field("guest", &SpawnGuest::guestAsset)
      .Field("position", &SpawnGuest::position)
      .Field("suite", &SpawnGuest::suite)
      .Field("behavior", &SpawnGuest::externalBehavior)
      .Field("directedGuest", &SpawnGuest::directedGuest)
      .Field("updateBehaviorWhenEnabled", &SpawnGuest::updateBehaviorWhenEnabled)
      .Field("variables", &SpawnGuest::variables)
      .Field("result", &SpawnGuest::result)
      .Field("multipleNoneDirectedGuests", &SpawnGuest::multipleNoneDirectedGuests);
}

SpawnGuest::SpawnGuest(GuestAssetBase* guest, const std::string& waypoint, engine::TreeAsset* behavior)
    : guestAsset(guest), position(SceneObject::ValueType::UseWaypointKey, waypoint, {}), externalBehavior(behavior) {}

// While the director is not prepared, this leaves early with noDirectedGuestsLeft still false,
// which tells OnTick to ask again. It becomes true only once a prepared director has nobody to
// give.
void SpawnGuest::OnStart() {
  noDirectedGuestsLeft = false;
  LevelDirector* director = LevelDirector::Instance();
  if (!directedGuest || !director || !director->IsPrepared()) return;
  preSpawned = director->PopNextDirectedGuest();
  noDirectedGuestsLeft = !preSpawned;
}

TaskStatus SpawnGuest::OnTick() {
  if (preSpawned) {
    engine::SceneObject& object = *preSpawned;
    // Emptied at once, or the next tick would bring in the same guest again. Resetting
    // preloadStarted allows another preload.
    preSpawned = nullptr;
    preloadStarted = false;
    // Comes before SetActive, so that the guest has its tree and variables when it wakes.
    if (updateBehaviorWhenEnabled) HandOver(object);
    object.SetActive(true);
    // Set only now that the guest is active, not while it is still waiting switched off.
    if (Guest* guest = object.Get<Guest>()) guest->DestroyOnDisable = true;
    result.Set(object);
    return TaskStatus::Success;
  }
  if (directedGuest) {
    // Play may begin while the director still makes them.
    if (!noDirectedGuestsLeft) OnStart();
    // A guest found by the OnStart above comes in on the next tick. Once the director has none
    // left, the task keeps running without asking again.
    return TaskStatus::Running;
  }
  // Such a task only waits for a guest from PreloadAndSpawn.
  if (!multipleNoneDirectedGuests) return TaskStatus::Running;
  // When no guest could be made, the next tick tries again.
  return Spawn() ? TaskStatus::Success : TaskStatus::Running;
}

// A missing asset, or one that yields no object, ends in null, with result left as it was.
engine::SceneObject* SpawnGuest::Spawn() {
  GuestAssetBase* pawn = guestAsset ? guestAsset->DetermineBase() : nullptr;
  const HotelConfig* config = HotelConfig::Instance();
  engine::SceneObject* object =
      pawn ? pawn->SpawnGuest(position.WorldPosition(), config && config->Isometric) : nullptr;
  if (!object) return nullptr;
  HandOver(*object);
  Guest* guest = object->Get<Guest>();
  // The suite is optional: if the resolved object has no Suite, that is logged and the guest comes
  // all the same.
  if (engine::SceneObject* room = suite.ResolvedObject(); room && guest) {
    if (Suite* found = room->Get<Suite>())
      guest->SetSuite(found);
    else
      engine::Log::Error("Not found suite on {}", room->Name());
  }
  result.Set(*object);
  return object;
}

void SpawnGuest::HandOver(engine::SceneObject& object) {
  engine::BehaviorTree* life = engine::BehaviorTree::Find(object, "Logic");
  if (!life) return;
  // The tree is exchanged before the variables are written, so that they are set with the guest's
  // final tree in place.
  if (externalBehavior && life->Tree() != externalBehavior) life->SetTree(externalBehavior);
  for (const NamedVariable& one : variables)
    if (!life->Variables().Update(one.name, one.value.Get()))
      engine::Log::Warning("SpawnGuest: Something went horribly wrong when trying to forward variable named: {}",
                           one.name.empty() ? "couldn't get the name :-(" : one.name);
}

void SpawnGuest::PreloadAndSpawn() {
  // Further calls do nothing until OnTick has brought the guest in or ClearPrespawned was called.
  // That holds even if Spawn returned null.
  if (std::exchange(preloadStarted, true)) return;
  preSpawned = Spawn();
  if (preSpawned) preSpawned->SetActive(false);
}

// Whoever is in the slot is destroyed, including a guest that came from the director.
void SpawnGuest::ClearPrespawned() {
  preloadStarted = false;
  if (preSpawned) preSpawned->Destroy();
  preSpawned = nullptr;
}

static const HotelConfig::AdditionalGuestParams* Additional() {
  const HotelConfig* config = HotelConfig::Instance();
  return config ? &config->additionalGuestParams : nullptr;
}

bool AdditionalGuestSpawner::IsAvailable() {
  const auto* params = Additional();
  return params && params->guestAsset && params->guestLogic && !params->spawnWayPointKey.empty();
}

void AdditionalGuestSpawner::Spawn() {
  if (!IsAvailable()) return;
  const auto& params = *Additional();
  // The task is a temporary and ends with this statement; the guest it made stays.
  SpawnGuest(params.guestAsset, params.spawnWayPointKey, params.guestLogic).Spawn();
}

// With a count of 3 and a delay of 2, guests come after about 0, 2 and 4 seconds. A count of 0 or
// less brings nobody.
static engine::Routine SpawnSeveral(int count, float delay) {
  for (; count > 0; --count) {
    AdditionalGuestSpawner::Spawn();
    co_await engine::Seconds(delay);
  }
}

// Nobody comes any more once the level has lost its director, at its end.
void AdditionalGuestSpawner::Spawn(int count, float delay) {
  if (LevelDirector* director = LevelDirector::Instance()) director->Start(SpawnSeveral(count, delay));
}

}  // namespace Corvane
