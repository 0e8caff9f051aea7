/*
 * Looks up the pictures and templates of coins by kind, and picks the asset that they come from.
 * Two tables tie a kind to a field name and a pointer to a member of CoinsResourcesAsset; Describe
 * registers the fields from them, and TryGet reads the fields through them, so both work from the
 * same rows. A caller first asks a provider for an asset and then asks that asset for a kind.
 * Failure is told by a false result with the out parameter set to null.
 */
#include "player/money/coins_resources.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/draw/sprite_content.h"
#include "engine/scene/template.h"
#include "hotel/hotel_config.h"

namespace Corvane {

using engine::Log;

// The rows hold pointers to members, not to an object, so one table built on the first call serves
// each asset. A new kind needs a row here, or TryGetSprite refuses it and Describe doesn't
// register its field.
auto CoinsResourcesAsset::Sprites() -> const std::vector<Row<CoinSpriteResource, const engine::Sprite*>>& {
  using enum CoinSpriteResource;
  using Asset = CoinsResourcesAsset;
  static const std::vector<Row<CoinSpriteResource, const engine::Sprite*>> rows = {
      {BalanceCoinsWidget, "balanceCoinsWidgetSprite", &Asset::balanceCoinsWidgetSprite},
      {WinWindowCoinsPack, "winWindowCoinsPackSprite", &Asset::winWindowCoinsPackSprite},
      {WinWindowCoin, "winWindowCoinSprite", &Asset::winWindowCoinSprite},
      {ObjectiveIconCoin, "objectiveIconCoinSprite", &Asset::objectiveIconCoinSprite},
      {ObjectiveIconCoinSuccess, "objectiveIconCoinSuccessSprite", &Asset::objectiveIconCoinSuccessSprite},
      {ObjectiveIconCoinFail, "objectiveIconCoinFailSprite", &Asset::objectiveIconCoinFailSprite},
      {JournalButton, "journalButtonSprite", &Asset::journalButtonSprite},
      {JournalIncome, "journalIncomeSprite", &Asset::journalIncomeSprite},
      {JournalIncomeIn, "journalIncomeInSprite", &Asset::journalIncomeInSprite},
      {JournalIncomeOut, "journalIncomeOutSprite", &Asset::journalIncomeOutSprite},
      {ExchangeWindowCoin, "exchangeWindowCoinSprite", &Asset::exchangeWindowCoinSprite},
      {ExchangeWindowCoinsPack, "exchangeWindowCoinsPackSprite", &Asset::exchangeWindowCoinsPackSprite},
      {DailyBonusIncome, "dailyBonusIncomeSprite", &Asset::dailyBonusIncomeSprite},
      {DailyBonusDay1, "dailyBonusDay1Sprite", &Asset::dailyBonusDay1Sprite},
      {DailyBonusDay3, "dailyBonusDay3Sprite", &Asset::dailyBonusDay3Sprite},
      {DailyBonusDay5, "dailyBonusDay5Sprite", &Asset::dailyBonusDay5Sprite},
      {HotelChooserIncomeNotReady, "hotelChooserIncomeNotReady", &Asset::hotelChooserIncomeNotReady},
      {HotelChooserIncomeReady, "hotelChooserIncomeReady", &Asset::hotelChooserIncomeReady},
      {ChestWindowReward, "chestWindowReward", &Asset::chestWindowReward},
      {WinStreakRewardView, "winStreakRewardViewSprite", &Asset::winStreakRewardViewSprite},
  };
  return rows;
}

auto CoinsResourcesAsset::Templates() -> const std::vector<Row<CoinTemplateResource, engine::Template*>>& {
  using enum CoinTemplateResource;
  static const std::vector<Row<CoinTemplateResource, engine::Template*>> rows = {
      {FlyingCoinForAnim, "flyingCoinForAnim", &CoinsResourcesAsset::flyingCoinForAnim},
      {OrderRewardCoins, "orderRewardCoins", &CoinsResourcesAsset::orderRewardCoins},
  };
  return rows;
}

// Fields are registered under the strings of the rows, which needn't follow one pattern:
// "hotelChooserIncomeReady" has no "Sprite" at its end. Changing such a string changes the name
// that the field is known by.
void CoinsResourcesAsset::Describe(engine::Type<CoinsResourcesAsset>& type) {
  for (const auto& row : Sprites()) type.Field(row.field, row.resource);
  for (const auto& row : Templates()) type.Field(row.field, row.resource);
}

// Shared by sprites and templates; `what` only words the errors. Being defined in this source
// file, it can be used by the two callers below but not instantiated from elsewhere.
template <class Kind, class Resource>
bool CoinsResourcesAsset::TryGet(const std::vector<Row<Kind, Resource>>& rows, const char* what, Kind kind,
                                 Resource& found) const {
  // Cleared first, so that a kind without a row doesn't leave the caller with an old pointer.
  found = nullptr;
  // Searches by kind rather than by position, because the enum values have gaps:
  // WinStreakRewardView is 30 but stands in the twentieth row.
  const auto row = std::ranges::find(rows, kind, &Row<Kind, Resource>::kind);
  if (row == rows.end()) {
    Log::Error("{} value is not implemented for type: {}", what, engine::EnumName(kind));
    return false;
  }
  // `row->resource` says which member to read, and `this` says from which asset.
  found = this->*row->resource;
  // A row whose field is still null is a gap in the asset's data, so this error names the asset's
  // path, unlike the one above, which concerns the table.
  if (!found) Log::Error("{} of type {} is not assigned in the {} asset!", what, engine::EnumName(kind), Path());
  return found != nullptr;
}

bool CoinsResourcesAsset::TryGetSprite(CoinSpriteResource kind, const engine::Sprite*& sprite) const {
  return TryGet(Sprites(), "Sprite", kind, sprite);
}
bool CoinsResourcesAsset::TryGetTemplate(CoinTemplateResource kind, engine::Template*& object) const {
  return TryGet(Templates(), "Template", kind, object);
}

void ConfigurableCoinAssetProvider::Describe(engine::Type<ConfigurableCoinAssetProvider>& type) {
  type.Field("regionCoinAssets", &ConfigurableCoinAssetProvider::regionCoinAssets);
}

bool ConfigurableCoinAssetProvider::TryGetAsset(int region, CoinsResourcesAsset*& asset) {
  // The bounds are checked before indexing: with 3 entries, regions 0 to 2 are read, while -1 and
  // 3 give null. Nothing is logged here, even for a null entry.
  asset = region >= 0 && region < int(regionCoinAssets.size()) ? regionCoinAssets[size_t(region)] : nullptr;
  return asset != nullptr;
}

// The region is ignored, so a caller may pass any number. A missing config and a config without
// coins are logged apart, and both give false.
bool CurrentHotelCoinsProvider::TryGetAsset(int, CoinsResourcesAsset*& asset) {
  const HotelConfig* config = HotelConfig::Instance();
  asset = config ? config->coinsResources : nullptr;
  if (!config)
    Log::Error("Failed to get resource! Reason: HotelConfig instance == null!");
  else if (!asset)
    Log::Error("Failed to get resource! Reason: coinsResources == null for {}", config->Path());
  return asset != nullptr;
}

}  // namespace Corvane
