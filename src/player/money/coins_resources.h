/*
 * Declares the kinds of coin pictures and templates, the asset that holds one set of them, and two
 * ways to find such an asset. Views name a kind instead of a field, so the same view can show
 * another currency when it is given another asset. The providers share one interface: one picks
 * from a list by region, the other takes what the hotel config refers to.
 */
#pragma once

#include <vector>

#include "engine/describe/assets.h"

namespace engine {
// Declared only, since pointers are all that is needed here.
class Sprite;
class Template;
}  // namespace engine

namespace Corvane {

/// Where a picture of coins is shown.
enum class CoinSpriteResource {
  // The values are explicit and have gaps: 1 and 20 to 29 are unused. They can't serve as indexes
  // into a table, so look a kind up through its row.
  BalanceCoinsWidget = 0,
  WinWindowCoinsPack = 2,
  WinWindowCoin = 3,
  ObjectiveIconCoin = 4,
  ObjectiveIconCoinSuccess = 5,
  ObjectiveIconCoinFail = 6,
  JournalButton = 7,
  JournalIncome = 8,
  JournalIncomeIn = 9,
  JournalIncomeOut = 10,
  ExchangeWindowCoin = 11,
  ExchangeWindowCoinsPack = 12,
  DailyBonusIncome = 13,
  DailyBonusDay1 = 14,
  DailyBonusDay3 = 15,
  DailyBonusDay5 = 16,
  HotelChooserIncomeNotReady = 17,
  HotelChooserIncomeReady = 18,
  ChestWindowReward = 19,
  WinStreakRewardView = 30
};

/// Coins that move.
enum class CoinTemplateResource {
  // Each kind here has its row in Templates(), which a new one needs too.
  FlyingCoinForAnim = 0,
  OrderRewardCoins = 1,
};

/// The coins of one region, which has a currency of its own.
class CoinsResourcesAsset : public engine::Asset {
 public:
  static void Describe(engine::Type<CoinsResourcesAsset>& type);

  /// False, and an error, when there is no such picture.
  bool TryGetSprite(CoinSpriteResource kind, const engine::Sprite*& sprite) const;
  // Works as TryGetSprite does: on false, an error has been logged and `object` is null.
  bool TryGetTemplate(CoinTemplateResource kind, engine::Template*& object) const;

 private:
  // Ties a kind to the field that holds its resource. For sprites `Resource` is `const
  // engine::Sprite*`, for templates `engine::Template*`.
  template <class Kind, class Resource>
  struct Row {
    Kind kind;
    // The name that Describe registers the field under; it also has to be a string that outlives
    // the table, as the literals do.
    const char* field;
    Resource CoinsResourcesAsset::* resource;
  };
  static const std::vector<Row<CoinSpriteResource, const engine::Sprite*>>& Sprites();
  static const std::vector<Row<CoinTemplateResource, engine::Template*>>& Templates();
  template <class Kind, class Resource>
  bool TryGet(const std::vector<Row<Kind, Resource>>& rows, const char* what, Kind kind, Resource& found) const;

  // These fields start as null, and a null one counts as not assigned when it is asked for.
  const engine::Sprite* balanceCoinsWidgetSprite = nullptr;
  const engine::Sprite* winWindowCoinsPackSprite = nullptr;
  const engine::Sprite* winWindowCoinSprite = nullptr;
  const engine::Sprite* objectiveIconCoinSprite = nullptr;
  const engine::Sprite* objectiveIconCoinSuccessSprite = nullptr;
  const engine::Sprite* objectiveIconCoinFailSprite = nullptr;
  const engine::Sprite* journalButtonSprite = nullptr;
  const engine::Sprite* journalIncomeSprite = nullptr;
  const engine::Sprite* journalIncomeInSprite = nullptr;
  const engine::Sprite* journalIncomeOutSprite = nullptr;
  const engine::Sprite* exchangeWindowCoinSprite = nullptr;
  const engine::Sprite* exchangeWindowCoinsPackSprite = nullptr;
  const engine::Sprite* dailyBonusIncomeSprite = nullptr;
  const engine::Sprite* dailyBonusDay1Sprite = nullptr;
  const engine::Sprite* dailyBonusDay3Sprite = nullptr;
  const engine::Sprite* dailyBonusDay5Sprite = nullptr;
  const engine::Sprite* hotelChooserIncomeNotReady = nullptr;
  const engine::Sprite* hotelChooserIncomeReady = nullptr;
  const engine::Sprite* chestWindowReward = nullptr;
  const engine::Sprite* winStreakRewardViewSprite = nullptr;

  engine::Template* flyingCoinForAnim = nullptr;
  engine::Template* orderRewardCoins = nullptr;
};

/// Knows which coins to show for a region.
class ICoinResourceAssetProvider {
 public:
  virtual ~ICoinResourceAssetProvider() = default;
  // On false, both implementations below set `asset` to null, so the result has to be checked
  // before the asset is used.
  virtual bool TryGetAsset(int region, CoinsResourcesAsset*& asset) = 0;
};

/// The coins of each region, for views that compare regions.
class ConfigurableCoinAssetProvider : public engine::Asset, public ICoinResourceAssetProvider {
 public:
  static void Describe(engine::Type<ConfigurableCoinAssetProvider>& type);
  bool TryGetAsset(int region, CoinsResourcesAsset*& asset) override;

 private:
  // The position is the region's index, so reordering the entries gives regions each other's
  // coins. A null entry holds the place of a region without an asset.
  std::vector<CoinsResourcesAsset*> regionCoinAssets;
};

/// Those of the hotel that is loaded, whatever the region.
class CurrentHotelCoinsProvider : public ICoinResourceAssetProvider {
 public:
  bool TryGetAsset(int region, CoinsResourcesAsset*& asset) override;
};

}  // namespace Corvane
