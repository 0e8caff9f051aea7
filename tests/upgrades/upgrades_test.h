#pragma once

#include <string>

#include "game_types.h"
#include "hotel/hotel_config.h"
#include "support/player_test.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

/// The hotel "Pier" with a shop, in which nothing was bought yet:
///   desk   comes by itself at levels 0 and 3, then costs coins
///   sofa   costs coins, and takes five minutes
///   sign   comes by itself at level 5
class UpgradesTest : public PlayerTest {
 protected:
  UpgradesTest() {
    RegisterGameTypes(engine->types);
    File("hotels/Pier/upgrades.xml", R"(<UpgradeShop><items>
      <entry key="desk"><tiers>
        <tier AutoUnlockAtLevel="true"/><tier AutoUnlockAtLevel="true" UnlocksAtLevel="3"/>
        <tier PriceCoins="40" RecommendLevel="2"/><tier PriceCoins="60" RecommendLevel="4"/>
      </tiers></entry>
      <entry key="sofa"><tiers><tier PriceCoins="10"/><tier PriceCoins="30" DeliveryTime="5"/></tiers></entry>
      <entry key="sign"><tiers><tier AutoUnlockAtLevel="true" UnlocksAtLevel="5"/></tiers></entry>
    </items><recommendations values="desk sofa desk"/></UpgradeShop>)");
    File("hotels/Pier/config.xml", R"(<HotelConfig upgradeShop="hotels/Pier/upgrades"/>)");
    engine::SceneObject& hotel = engine::SceneObject::Make("Hotel", nullptr, false);
    hotel.Add<HotelConfigHolder>().config = engine->assets.Load<HotelConfig>("hotels/Pier/config");
    hotel.SetActive(true);
  }

  void GoToLevel(int level) { Progress().DebugSetLevel({0, 0, level}); }
  static UpgradeShop& Shop() { return *HotelConfig::Instance()->upgradeShop; }
  static UpgradeShop::Item& Item(const std::string& key) { return *Shop().GetItem(key); }
  static UpgradesController& Upgrades() { return *Progress().Upgrades(); }
  static Progress::Upgrade& Record(const std::string& key) { return *Upgrades().GetUpgradeData(key); }
};

}  // namespace Corvane
