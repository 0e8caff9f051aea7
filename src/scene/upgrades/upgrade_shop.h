#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/assets.h"

namespace engine {
class Template;
}

namespace Corvane {

/// The catalogue of all that can be made better in one hotel, whose name the file bears.
class UpgradeShop : public engine::Asset {
 public:
  /// One step of an upgrade.
  struct TierData {
    static void Describe(engine::Type<TierData>& type);
    /// In seconds, whatever the name says.
    int DeliveryTimeMinutes() const { return DeliveryTime * 60; }

    int PriceCoins = 0;
    int PriceCryst = 0;
    int DeliveryTime = 0;    ///< Minutes between buying and delivery; 0 delivers at once.
    int RecommendLevel = 0;  ///< The level from which it is recommended; 0 for never.
    int UnlocksAtLevel = 0;
    bool AutoUnlockAtLevel = false;  ///< It comes for nothing when the player reaches that level.
  };

  static void Describe(engine::Type<UpgradeShop>& type);
};

}  // namespace Corvane
