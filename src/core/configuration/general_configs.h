#pragma once

#include <string>
#include <vector>

#include "level/flow/objective_type.h"
#include "meta/boosters/booster_name.h"

namespace Corvane {

/// What can fly to a counter when it is credited.
enum class FlyingResourceType { Crystals, Gold, SuperStaff, SuperStation, DoubleIncome, Immortal };

/// The game's fixed numbers.
struct GeneralConfigs {
  static constexpr int StateVersion = 17;  ///< Of the save file. Each new one needs a migration.
  static constexpr bool EnableEncryptState = true;

  static constexpr int InitialCryst = 1;
  /// What a region starts with; later regions like the last one listed.
  static int InitialCoins(int region);

  static constexpr int MaxLives = 5;
  static constexpr int LiveRestoreTime = 1800;  ///< Seconds.
  static constexpr int LivePrice = 10;          ///< Crystals.
  static constexpr int LiveRestoreAmount = 1;

  static constexpr int BoosterInitialQuantity(BoosterName) { return 0; }
  static constexpr int TokensToBooster(BoosterName) { return 10; }

  /// Coins for each point of a score, or for a constraint that was kept.
  static int ObjectivesCoins(ObjectiveType type);

  static constexpr int HotelsIncomeCooldown = 14402;  ///< Seconds between two collections.
  static constexpr int RewardForLoginCryst = 3;

  static constexpr bool TurnOffTokens = false;
  static constexpr bool TurnOffSelfNamedLangs = false;
  static constexpr bool EnableBundles = false;

  /// While set, finishing a delivery at once costs nothing; the tutorial that teaches it does so.
  static inline bool FreePayoff = false;
  /// Crystals to finish a delivery at once that has so long to go.
  static int UpgradePayoffPrice(double minutes);

  /// How many icons fly for an amount.
  static int AmountOfFlyingResources(FlyingResourceType type, int amount);

  static constexpr float supStatMult = 0.33f;
  static constexpr float supStatOffset = 0;
  /// How long a station takes while its booster is active.
  static constexpr float SSProductionTime(float productionTime) { return supStatOffset + supStatMult * productionTime; }

  /// Whether this device belongs to a tester, who is named by a term "Cheaters/" and the device's identifier.
  static bool IsCheater();

 private:
  static inline std::vector<std::string> Cheaters;
};

}  // namespace Corvane
