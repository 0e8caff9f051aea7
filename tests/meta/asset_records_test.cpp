/*
 * Loads boosters, buffs and offers as assets and checks what the records hold. The first test
 * reads the game's own configuration, copied into the test's folder; the second writes a small
 * offers file to pin down parsing, lookup by id and the link between an offer and its product.
 */
#include <filesystem>

#include "meta/boosters/booster_asset_base.h"
#include "meta/buffs/buff_asset_base.h"
#include "meta/offers/offers_config.h"
#include "meta/register_types.h"
#include "support/engine_test.h"

namespace Corvane {

class AssetRecordsTest : public engine::EngineTest {
 protected:
  // The asset classes must be known to the engine before a test loads them.
  AssetRecordsTest() { RegisterMetaTypes(engine->types); }
};

TEST_F(AssetRecordsTest, EveryBoosterAndBuffHasItsPictures) {
  std::filesystem::copy(HOTEL_SOURCE "/content/Configs", folder + "/Configs");
  const auto* boosters = engine::Assets::Get().Load<BoosterAssetBase>("Configs/Boosters");
  // `None` stands for no booster and has no pictures, so it is skipped, as it is for the buffs
  // below.
  for (const auto& [name, booster] : engine::EnumNames<BoosterName>::names)
    if (booster != BoosterName::None) EXPECT_TRUE(boosters->Get(booster)->big && boosters->Get(booster)->icon) << name;
  const auto* buffs = engine::Assets::Get().Load<BuffAssetBase>("Configs/Buffs");
  for (const auto& [name, buff] : engine::EnumNames<BuffName>::names)
    if (buff != BuffName::None) EXPECT_TRUE(buffs->Get(buff)->icon) << name;
  EXPECT_EQ(buffs->Get(BuffName::None), nullptr);
  EXPECT_EQ(OffersConfig::GetById("small"), nullptr) << "the game does without offers";
}

TEST_F(AssetRecordsTest, OffersAreFoundByTheirProduct) {
  File("OffersConfigs.xml", R"(<OffersConfig EntryLevel="3"><OffersConfigs>
    <Offer id="small" existingTime="24" type="Base" isDefault="true"/>
    <Offer id="large" type="Special" reason="LevelFailed" specLevel="0-1-004">
      <stickers><entry key="Sale">true</entry></stickers></Offer>
    <Offer id="small" existingTime="12"/>
  </OffersConfigs></OffersConfig>)");
  const Offer& large = *OffersConfig::GetById("large");
  EXPECT_EQ(large.specLevel, LevelId(0, 1, 4));
  EXPECT_EQ(large.reason, SpecialOfferReason::LevelFailed);
  EXPECT_TRUE(large.stickers.At(OfferSticker::Sale));
  EXPECT_FALSE(large.stickers.At(OfferSticker::Hurry));
  Offer& small = *OffersConfig::GetById("small");
  // Of two offers with the same id the later one counts: 12, not 24.
  EXPECT_EQ(small.existingTime, 12);
  const Product own{"small", {}}, other{"large", {}};
  small.SetProduct(&own);
  EXPECT_EQ(small.Product(), &own);
  // A copy starts without a product, and a product whose id differs from the offer's is not taken
  // and also clears the earlier one.
  EXPECT_EQ(small.Clone().Product(), nullptr);
  small.SetProduct(&other);
  EXPECT_EQ(small.Product(), nullptr);
}

}  // namespace Corvane
