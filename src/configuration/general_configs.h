#pragma once

#include <string>
#include <vector>

namespace Corvane {

/// The game's fixed numbers and switches that belong to no subject of their own.
struct GeneralConfigs {
  static constexpr int StateVersion = 17;  ///< Of the save file. Each new one needs a migration.
  static constexpr bool EnableEncryptState = true;

  static constexpr int RewardForLoginCryst = 3;

  static constexpr bool TurnOffTokens = false;
  static constexpr bool TurnOffSelfNamedLangs = false;
  static constexpr bool EnableBundles = false;

  /// Whether this device belongs to a tester, who is named by a term "Cheaters/" and the device's identifier.
  static bool IsCheater();

 private:
  static inline std::vector<std::string> Cheaters;
};

}  // namespace Corvane
