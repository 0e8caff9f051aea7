#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/describe/assets.h"
#include "values/time_delta.h"

namespace engine {
class SceneObject;
class Template;
}  // namespace engine

namespace Corvane {

struct UpgradesDataSet;
class UpgradeableAsset;
namespace Progress {
class Upgrade;
}

/// The catalogue of all that can be made better in one hotel. Its file lies in the folder of the location.
class UpgradeShop : public engine::Asset {
 public:
  /// What an upgrade changes, as the journal lists it.
  enum class Attribute {
    None = 0,
    CoinsIncome = 1,
    CoinsIncomeIn = 2,
    CoinsIncomeOut = 3,
    OperationTime = 4,
    ProductionTime = 5,
    PatienceBonus = 6,
    Slots = 7,
    Likes = 8
  };

  /// One step of an upgrade.
  struct TierData {
    static void Describe(engine::Type<TierData>& type);
    TimeDelta DeliveryTimeMinutes() const { return TimeDelta::FromMin(float(DeliveryTime)); }

    int PriceCoins = 0;
    int PriceCryst = 0;
    int DeliveryTime = 0;    ///< Minutes between buying and delivery; 0 delivers at once.
    int RecommendLevel = 0;  ///< The level from which it is recommended; 0 for never.
    int UnlocksAtLevel = 0;
    bool AutoUnlockAtLevel = false;  ///< It comes for nothing when the player reaches that level.
  };

  /// One upgrade, and how far the player is with it.
  class Item {
   public:
    static void Describe(engine::Type<Item>& type);

    /// The tier that is in effect: -1 while nothing was received. Tiers that come by themselves wait for their level,
    /// also when the player has them already.
    int Tier();
    int NextTier();
    /// What that one costs and brings.
    const TierData& Next() { return tiers[size_t(NextTier())]; }
    int NextUnlockLevel() { return Next().UnlocksAtLevel; }
    /// The next tier comes by itself at a later level.
    bool IsLocked();
    /// The journal does not offer it yet.
    bool IsJournalLocked();
    /// The level from which the next tier is recommended; 0 for never.
    int RecommendLevel();
    bool IsRecommended();
    /// Looks for the player's record anew.
    void Reset();

    std::string Name;   ///< Its key.
    int ShopOrder = 0;  ///< Its place in the journal.
    engine::Template* shopPreview = nullptr;
    bool hidden = false;          ///< The journal leaves it out.
    std::vector<TierData> tiers;  ///< Never empty.
    engine::OrderedMap<Attribute, UpgradeableAsset*> upgrades;
    bool OverrideJournalLock = false;  ///< The journal offers it as soon as its next tier can be had.

   private:
    std::weak_ptr<Progress::Upgrade> upData;  ///< Dies with the player's state when that is loaded anew.
  };

  /// Which upgrades are recommended one after the other. The second time that one is named means its second tier.
  class Recommendations {
   public:
    static void Describe(engine::Type<Recommendations>& type);
    /// -1 when there is no such step.
    int GetTier(int stepNum) const;
    /// The first one that can be bought and was not; empty when there is none, and once the next hotel is open.
    std::string RecommendedUpgrade() const;

   private:
    std::vector<std::string> values;
  };

  static void Describe(engine::Type<UpgradeShop>& type);
  /// That of the loaded hotel. Null without one, and while the player is already on the way to another hotel.
  static UpgradeShop* OfPlayersHotel();
  /// An upgrade of the loaded hotel, or null.
  static Item* FindItem(const std::string& key);
  /// Its tier; -1 when there is none.
  static int TierNow(const std::string& key);
  /// The level of the current location that the player has reached.
  static int PlayerLevel();

  /// The location's.
  std::string Name() const;
  /// The name of a text about an upgrade.
  std::string TermOf(const std::string& key, const std::string& text) const {
    return "Hotels/" + Name() + "/" + key + "/" + text;
  }
  /// Null when there is none.
  Item* GetItem(const std::string& key) { return items.Find(key); }
  int GetTier(const std::string& key);
  const std::vector<Item*>& Items() const { return list; }

  /// The picture of an upgrade in the journal, at a tier. The same parent gets the same picture again.
  engine::SceneObject& FindOrCreateShopPreview(engine::SceneObject& parent, const std::string& key, int previewTier);
  /// Of all pictures in that place, only that of the upgrade's next tier is seen.
  void ShowNext(engine::SceneObject& place, const std::string& key);

  void OnLoaded() override;
  /// Binds all items to the records of the current location.
  void Reset();

  Recommendations recommendations;

 private:
  engine::OrderedMap<std::string, Item> items;
  std::vector<Item*> list;
};

namespace UpgradesConfigsMerger {
/// Takes over what the data say of the hotel's upgrades. They neither bring new ones nor further tiers.
void Merge(UpgradeShop& upgradeShop, const UpgradesDataSet& data);
}  // namespace UpgradesConfigsMerger

}  // namespace Corvane
