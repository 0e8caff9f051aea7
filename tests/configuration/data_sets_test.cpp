/*
 * Follows settings from a remote file to typed data sets. The fixture's provider reads
 * remote.json, SetRemote rewrites that file and fetches it, and ConfigJsonProvider uses the
 * fetched values to choose which JSON file a data set comes from. ApplicationConfig keeps what it
 * has read until LoadConfig is called, so a fetch alone changes nothing in it. Other tests cover
 * fake values, the arithmetic of faster deliveries and the game's own Configs folder.
 */
#include "configuration/data_sets.h"

#include <filesystem>

#include "configuration/application_config.h"
#include "configuration/remote/config_override_decorator.h"
#include "configuration/remote/engine_remote_settings_provider.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {

using namespace std::chrono_literals;

/// Counts what a provider tells.
struct FetchJournal {
  // The provider is given this journal's address for both events, so the journal has to stay alive
  // while fetches are made.
  explicit FetchJournal(IRemoteConfigProvider& provider) {
    provider.OnBeforeFetch.Add(this, &FetchJournal::Before);
    provider.OnRequestCompleted.Add(this, &FetchJournal::Completed);
  }
  void Before() { entries += "before "; }
  void Completed(bool success) { entries += success ? "done " : "failed "; }
  std::string entries;
};

class DataSetsTest : public engine::EngineTest {
 protected:
  DataSetsTest() { RegisterGameTypes(engine->types); }

  // The frame after the fetch lets it complete before the test reads any value.
  void SetRemote(const std::string& values) {
    File("remote.json", values);
    provider->FetchConfig();
    Frames(1);
  }

  // The decorator stands outermost, so that fake values can be laid over what the file says. The
  // folder belongs to the base class and is therefore ready when this is initialised.
  std::shared_ptr<ConfigOverrideDecorator> provider = std::make_shared<ConfigOverrideDecorator>(
      std::make_shared<EngineRemoteSettingsProvider>(std::make_shared<LocalRemoteSettings>(folder + "/remote.json")));
};

TEST_F(DataSetsTest, RemoteValuesAnswerByTheirKind) {
  FetchJournal journal(*provider);
  SetRemote(R"({"flag": true, "number": 7, "large": 5000000000, "part": 0.5, "text": "5"})");
  EXPECT_TRUE(provider->GetBool("flag", false));
  EXPECT_EQ(provider->GetInt("number", 0), 7);
  // 5000000000 does not fit into 32 bits, so GetInt gives the caller's fallback and not a
  // truncated number. Text is not converted either: "5" asked for as a number gives the fallback
  // 3.
  EXPECT_EQ(provider->GetInt("large", 1), 1);
  EXPECT_EQ(provider->GetLong("large", 1), 5000000000);
  EXPECT_EQ(provider->GetFloat("part", 0), 0.5f);
  EXPECT_EQ(provider->GetInt("text", 3), 3);
  EXPECT_EQ(provider->GetString("missing", "none"), "none");
  EXPECT_EQ(provider->GetKeys().size(), 5u);

  std::filesystem::remove(folder + "/remote.json");
  provider->FetchConfig();
  Frames(1);
  // The first pair comes from SetRemote and the second from the fetch after the file was removed,
  // which is answered with 404.
  EXPECT_EQ(journal.entries, "before done before failed ");
  EXPECT_EQ(TakeComplaints(), "Engine remote settings fetch failed! Response code: 404\n");
  EXPECT_EQ(provider->GetInt("number", 0), 7) << "the last values stay in force";
}

TEST_F(DataSetsTest, FakeValuesCountOnlyInTheirModeAndKind) {
  SetRemote(R"({"a": 1})");
  // Made after SetRemote, so that fetch is not among the entries.
  FetchJournal journal(*provider);
  provider->SetFakeValue("a", std::string("5"));
  provider->SetFakeValue("b", 2);
  // The fake value is already set, but it does not count before the mode is changed.
  EXPECT_EQ(provider->GetInt("b", 0), 0);
  provider->SetMode(OverrideMode::OverrideValues);
  provider->SetMode(OverrideMode::OverrideValues);
  // Four calls, two for fake values and two for the mode, give three pairs. No frame runs in
  // between, so they are told within the calls themselves.
  EXPECT_EQ(journal.entries, "before done before done before done ");
  // The fake "a" is text, so a question for a number passes over it to the remote 1, while
  // GetString finds "5".
  EXPECT_EQ(provider->GetInt("a", 0), 1);
  EXPECT_EQ(provider->GetString("a", ""), "5");
  EXPECT_EQ(provider->GetInt("b", 0), 2);
  // HasKey does not count a key that exists only as a fake, although GetDictionary includes it.
  EXPECT_FALSE(provider->HasKey("b"));
  EXPECT_EQ(std::get<int32_t>(provider->GetDictionary().At("b")), 2);
}

TEST_F(DataSetsTest, ADataSetIsReadOnceFromTheVersionThatIsAskedFor) {
  // RemoteConfigKey names the remote value that may replace the default ResourcesPath. Both are
  // written without ".json", which the files themselves have.
  File("Configs/GoogleSheetConfigsSettings.xml",
       R"(<RemoteConfigsSettings><AdvertisementSettings RemoteConfigKey="ads"><SpreadsheetInfo>
          <Version ResourcesPath="Configs/Ads"/></SpreadsheetInfo></AdvertisementSettings></RemoteConfigsSettings>)");
  File("Configs/Ads.json", R"({"adInfoData": [{"type": "RestoreLive", "amount": 1}]})");
  // The first entry has no type, yet it answers for RestoreLive below with its amount of 2. The
  // wrong cooldownHours and the 7 are complained about, the unknown field is not.
  File("Configs/Other.json", R"({"adInfoData": [{"amount": 2, "cooldownHours": "long"}, 7], "unknown": 1})");
  const auto json = std::make_shared<ConfigJsonProvider>(provider, RemoteConfigsSettings::Load());

  ApplicationConfig<AdInfoDataSet> config(json);
  EXPECT_EQ(config.DataSet()->GetAdInfo(AdTypes::RestoreLive).amount, 1);
  // A type that the file does not list gives an entry with amount 0 and no failure.
  EXPECT_EQ(config.DataSet()->GetAdInfo(AdTypes::Televisor).amount, 0);
  EXPECT_TRUE(config.IsDefaultConfig());

  SetRemote(R"({"ads": "Configs/Other"})");
  // The new path has been fetched, but the data set read before stays until LoadConfig.
  EXPECT_EQ(config.DataSet()->GetAdInfo(AdTypes::RestoreLive).amount, 1);
  config.LoadConfig();
  EXPECT_EQ(config.DataSet()->GetAdInfo(AdTypes::RestoreLive).amount, 2);
  EXPECT_FALSE(config.IsDefaultConfig());
  EXPECT_EQ(TakeComplaints(),
            "Configs/Other: adInfoData[0].cooldownHours should be a number, not \"long\"\n"
            "Configs/Other: adInfoData[1] should be an object, not 7\n");

  // A file that is missing and a path that leads out of the folder end alike: the default data set
  // is read with a complaint, while ConfigPath still tells the path that was asked for.
  for (const char* wrong : {"Configs/Missing", "../../etc/passwd"}) {
    SetRemote(std::string(R"({"ads": ")") + wrong + "\"}");
    config.LoadConfig();
    EXPECT_EQ(config.DataSet()->GetAdInfo(AdTypes::RestoreLive).amount, 1) << "the default";
    EXPECT_EQ(config.ConfigPath(), wrong);
    EXPECT_NE(TakeComplaints().find("Failed to load text asset by remote settings at path"), std::string::npos);
  }
  EXPECT_THROW(ConfigJsonProvider(provider, nullptr), std::invalid_argument);
}

// Of 5 hours, the absolute 30 minutes and a tenth of the time, another 30, make 1 hour. A delivery
// of 20 minutes is shortened by its whole length, a third of an hour, and not by more. Tier -1
// counts like tier 0, and a tier past the end gives 0.
TEST(UpgradeItemData, AdvertisementsShortenADelivery) {
  UpgradeItemData item;
  item.tiers.resize(1);
  item.tiers[0].speedupAbsolute = 30;
  item.tiers[0].speedupRelative = 0.1f;
  item.tiers[0].skipDeliveryByAdMinTime = 30;
  EXPECT_FLOAT_EQ(item.GetDeliverySpeedupTimeHours(0, 20min), 1.0f / 3);
  EXPECT_FLOAT_EQ(item.GetDeliverySpeedupTimeHours(0, 5h), 1);
  EXPECT_FLOAT_EQ(item.GetDeliverySpeedupTimeHours(-1, 5h), 1) << "an item that is not owned yet";
  EXPECT_FLOAT_EQ(item.GetDeliverySpeedupTimeHours(1, 5h), 0);
}

TEST_F(DataSetsTest, TheGamesDataSetsAreSound) {
  // Copied because the fixture reads from its own folder. Without a recursive option this takes
  // only the files directly in Configs, not those in folders below it.
  std::filesystem::copy(HOTEL_SOURCE "/content/Configs", folder + "/Configs");
  const auto json = std::make_shared<ConfigJsonProvider>(provider, RemoteConfigsSettings::Load());
  ApplicationConfig<UpgradesDataSet> upgrades(json);
  for (const char* city : {"Seaside", "Downtown"}) {
    const UpgradesCityData* found = upgrades.DataSet()->Find(city);
    // Has to stop the test on failure, since the next line follows the pointer.
    ASSERT_TRUE(found) << city;
    for (const UpgradeItemData& item : found->upgradesList) EXPECT_FALSE(item.tiers.empty()) << item.itemId;
  }
  // Each listed version is chosen through its remote key and compared with the data set read
  // above, before any remote value was set. It must know the same items with the same number of
  // tiers.
  for (const SpreadsheetInfo& version : RemoteConfigsSettings::Load()->UpgradesSettings.SpreadsheetInfos) {
    SetRemote(R"({"upgrades_config": ")" + version.ResourcesPath + "\"}");
    ApplicationConfig<UpgradesDataSet> other(json);
    for (const UpgradesCityData& city : upgrades.DataSet()->citiesList)
      for (const UpgradeItemData& item : city.upgradesList) {
        const UpgradeItemData* found = other.DataSet()->Find(city.cityId)->Find(item.itemId);
        EXPECT_TRUE(found && found->tiers.size() == item.tiers.size()) << item.itemId << ", " << version.ResourcesPath;
      }
  }
  ApplicationConfig<AdInfoDataSet> ads(json);
  // Each ad type needs an entry of its own; a missing one would answer with a type that differs
  // from its name.
  for (const auto& [name, type] : engine::EnumNames<AdTypes>::names)
    EXPECT_EQ(ads.DataSet()->GetAdInfo(type).type, name);
}

}  // namespace Corvane
