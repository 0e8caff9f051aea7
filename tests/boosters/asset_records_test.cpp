/*
 * Looks up game records and checks what comes back: pictures by booster or buff name from the
 * interface content, and offers by id from a small XML. The fixture registers the game's types in
 * its constructor, so that is done before either test body runs.
 */
#include <filesystem>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "game_types.h"
#include "shop/offers/offers_config.h"
#include "support/engine_test.h"

namespace Corvane {

class AssetRecordsTest : public engine::EngineTest {
 protected:
  AssetRecordsTest() { RegisterGameTypes(engine->types); }
};

TEST_F(AssetRecordsTest, EveryBoosterAndBuffHasItsPictures) {
  std::filesystem::copy(HOTEL_SOURCE "/content/UserInterface", folder + "/UserInterface",
                        std::filesystem::copy_options::recursive);
  // None is the one name that must have no picture, so the comparison works both ways: a missing
  // sprite fails for the others, a found one for None.
  for (const auto& [name, booster] : engine::EnumNames<BoosterName>::names)
    for (const char* type : {"big", "icon"})
      EXPECT_EQ(BoostersController::GetSprite(booster, type) != nullptr, booster != BoosterName::None) << name << type;
  for (const auto& [name, buff] : engine::EnumNames<BuffName>::names)
    EXPECT_EQ(BuffController::GetSprite(buff) != nullptr, buff != BuffName::None) << name;
  EXPECT_EQ(OffersConfig::GetById("small"), nullptr) << "the game does without offers";
}

TEST_F(AssetRecordsTest, OffersAreFoundByTheirProduct) {
  // The id small occurs twice, and GetById answers with the later entry: existingTime reads 12,
  // not 24.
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
  EXPECT_EQ(small.existingTime, 12);
  // An offer takes a product by its id. Product() returns the very address that was set, so own
  // has to outlive its use; the clone starts without one, and a product with another id leaves
  // none instead of keeping the former.
  const Product own{"small", {}}, other{"large", {}};
  small.SetProduct(&own);
  EXPECT_EQ(small.Product(), &own);
  EXPECT_EQ(small.Clone().Product(), nullptr);
  small.SetProduct(&other);
  EXPECT_EQ(small.Product(), nullptr);
}

}  // namespace Corvane
