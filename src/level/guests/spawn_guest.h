#pragma once

#include <string>
#include <vector>

#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "hotel/places/scene_position.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class GuestAssetBase;

/// Lets a guest come. The level's director has prepared it, if it could, before play began.
class SpawnGuest : public engine::Task {
 public:
  struct NamedVariable {
    static void Describe(engine::Type<NamedVariable>& type);

    std::string name;
    engine::Shared<engine::Value> value;
  };

  SpawnGuest() = default;
  SpawnGuest(GuestAssetBase* guest, const std::string& waypoint, engine::TreeAsset* behavior);

  static void Describe(engine::Type<SpawnGuest>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;

  /// One of the guests that the director made for those of his kind.
  bool IsDirected() const { return directedGuest; }
  /// Makes the guest ahead of time; it waits, inactive.
  void PreloadAndSpawn();
  void ClearPrespawned();
  /// Makes a guest now. Null when there is nobody to come.
  engine::SceneObject* Spawn();

 private:
  void HandOver(engine::SceneObject& object);

  GuestAssetBase* guestAsset = nullptr;
  ScenePosition position{SceneObject::ValueType::UseWaypointKey, "guest-spawn", {}};
  SceneObject suite;
  engine::TreeAsset* externalBehavior = nullptr;
  bool directedGuest = false;
  bool updateBehaviorWhenEnabled = false;  ///< The variables are handed over again when the guest comes in.
  std::vector<NamedVariable> variables;
  engine::Shared<engine::Ref<engine::SceneObject>> result;
  bool multipleNoneDirectedGuests = false;  ///< After the prepared guest, more may follow.

  engine::Ref<engine::SceneObject> preSpawned;
  bool preloadStarted = false, noDirectedGuestsLeft = false;
};

/// Guests who come in addition, when the player has been given another chance.
class AdditionalGuestSpawner {
 public:
  static bool IsAvailable();
  static void Spawn();
  /// One after the other, with so many seconds between them.
  static void Spawn(int count, float delay);
};

}  // namespace Corvane
