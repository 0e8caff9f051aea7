/*
 * Plays whole hotels in the real game. One test adds a hotel to a copy of the content made mostly
 * of links and lets the bot win a level there; the other goes back and forth between two regions
 * and compares counts to see whether anything piles up or leaks across. Both choose the location
 * first and load the scene afterwards.
 */
#include "bot/auto_bot.h"
#include "engine/text/localization.h"
#include "engine/walking/walk_agent.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "player/progress/progress_controller.h"
#include "support/real_game_test.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {
namespace {

namespace fs = std::filesystem;

/// The game's content with one more hotel: the folder "Pier" beside this file, and its entries in the two lists.
class ContentWithPier {
 protected:
  ContentWithPier() {
    // Linked as they are, except for the two folders that get new entries; those are made as real
    // folders, so the additions stay out of the game's own content.
    for (const auto& entry : fs::directory_iterator(HOTEL_CONTENT))
      if (entry.path().filename() != "hotels" && entry.path().filename() != "Configs") Share(entry.path(), "");
    fs::create_directory(content / "hotels");
    for (const auto& entry : fs::directory_iterator(HOTEL_CONTENT "/hotels")) Share(entry.path(), "hotels");
    Share(HOTEL_SOURCE "/tests/hotels/Pier", "hotels");
    fs::create_directory(content / "Configs");
    for (const auto& entry : fs::directory_iterator(HOTEL_CONTENT "/Configs")) Share(entry.path(), "Configs");
    Add("Confs.xml", "", "</region>");
    Add("Upgrades.json", ",", "{ \"CityId\"");
  }

  const TemporaryFolder content;

 private:
  static std::string Read(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
  }
  void Share(const fs::path& from, const fs::path& folder) const {
    fs::create_symlink(from, content / folder / from.filename());
  }
  void Add(const std::string& list, const std::string& comma, const std::string& next) const {
    const std::string name = "Configs/" + list;
    std::string all = content.Read(name);
    // The new entry goes in front of the first match. The text has to occur in the list, as
    // inserting at npos throws.
    all.insert(all.find(next), Read(fs::path(HOTEL_SOURCE "/tests/hotels") / list) + comma);
    // The link must go before writing, or the text would end up in the shared file it points to.
    fs::remove(content / name);
    content.Write(name, all);
  }
};

// The content comes first among the bases, so the folder is filled before the game receives its
// path and outlives the game.
class ThirdHotel : ContentWithPier, public RealGameTest {
 protected:
  ThirdHotel() : RealGameTest(content.Path()) { EventManager::Subscribe(this, &ThirdHotel::OnEnd); }
  ~ThirdHotel() override { EventManager::Drop(this); }
  void OnEnd(const Level_End& event) { won = event.Win; }

  // Empty until a level ends, so an unfinished level differs from a lost one.
  std::optional<bool> won;
};

TEST_F(ThirdHotel, IsAFolderAndItsEntriesInTheLists) {
  ProgressController::Instance()->SetCurrentLocation(0, 1, true);
  EnterHotel();
  EXPECT_EQ(UpgradeShop::TierNow("reception_desk"), 0);
  EXPECT_EQ(engine->localization.Translate("Hotels/Pier/reception_desk/Name"), "A plank on two barrels");

  ConfigState settings;
  settings.TargetTimeScale = 1;
  settings.LevelsLeft = 1;
  InstanceProvider::SwitchOn(settings);
  // At most 200 seconds at 60 frames each; the end of the level stops it sooner.
  for (int i = 0; i < 12000 && !won; ++i) Frames(1);
  EXPECT_EQ(won, true);
}

class BothHotels : public RealGameTest {
 protected:
  struct Visit {
    size_t components, loops;
    int sofa;
  };
  Visit Enter(int region) {
    ProgressController::Instance()->SetCurrentLocation(region, 0, true);
    const auto load = engine->scenes.LoadAlone("GameScene");
    while (!load->Done()) Frames(1);
    WaitFor("Lobby");
    Frames(120);
    const std::vector<engine::Audio::Voice> loops = engine->audio.PauseLoops();
    // Pausing serves only to get the list of loops, so they are set going again at once.
    for (const engine::Audio::Voice loop : loops) engine->audio.SetPaused(loop, false);
    // People become agents when they first walk, and it is left to chance who has done so by now.
    const size_t all = engine->scenes.All<engine::Component>(engine::Inactive::Include).size();
    const size_t walked = engine->scenes.All<engine::WalkAgent>(engine::Inactive::Include).size();
    return {all - walked, loops.size(), UpgradeShop::TierNow("sofa")};
  }
};

/// Both have music, small noises, and something called "sofa" that can be made better.
TEST_F(BothHotels, LeaveNothingOfOneAnother) {
  const int sofa = Enter(1).sofa;
  // Changes the hotel just entered, region 1, after its first tier was noted.
  ProgressController::Instance()->Upgrades()->InstantUpgrade("sofa");
  std::vector<Visit> visits;
  for (int i = 0; i < 20; ++i) visits.push_back(Enter(i % 2));
  for (size_t i = 18; i < 20; ++i) {
    // Visits 18 and 19 are compared with 2 and 3, the same regions 16 visits earlier. The first
    // round is left out of the comparison.
    EXPECT_LE(visits[i].components, visits[i - 16].components);
    EXPECT_GT(visits[i].loops, 0);
    EXPECT_EQ(visits[i].loops, visits[i - 16].loops);
    // Odd visits are to region 1, which keeps its upgrade; region 0 must still show the tier from
    // before.
    EXPECT_EQ(visits[i].sofa, i % 2 ? sofa + 1 : sofa);
  }
}

}  // namespace
}  // namespace Corvane
