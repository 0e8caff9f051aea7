/*
 * Checks how a ConfsHolder turns XML into regions, locations, levels, locks and offers, and how
 * mistakes in that XML are reported. The fixture builds its holder from a small text for each
 * test, and LevelId, which is given no holder, still answers by that holder's chapters, so one
 * must be alive while ids are examined. ReadConfs checks a text and fills a document, from which a
 * holder is then built even if mistakes were found. The last tests read the game's real content
 * and a folder that does not exist.
 */
#include <fmt/format.h>

#include <set>

#include "configuration/confs_check.h"
#include "configuration/confs_holder.h"
#include "engine/describe/assets.h"
#include "support/quiet_test.h"

namespace Corvane {

/// A location with chapters of 10, 10 and 5 levels, and few other things.
class ConfsTest : public QuietTest {
 protected:
  // Names each level's director after the chapter's size and the level's place in it, so "10-2" is
  // the third level of a chapter of ten. Both chapters of ten give the same names, which is why
  // the tests compare the chapter's number as well.
  static std::string Chapter(int levels, const char* more = "") {
    std::string text = fmt::format("<chapter {0}><levels>", more);
    for (int i = 0; i < levels; ++i) text += fmt::format("<level director_name='{0}-{1}'><score/></level>", levels, i);
    return text + "</levels></chapter>";
  }
  static std::string Locations(int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += "<location/>";
    return text;
  }

  // Region a holds locations 0 to 3, of which 1 is marked wip and only 0 has levels; region b
  // holds 0 and 1. The "x" among the rate_us_levels and the lock without a name are mistakes on
  // purpose, which later tests expect to be dropped.
  Xml xml{("<root><progress><region name='a'>"
           "<location name='x' rate_us_levels='5, 12, x,20'><chapters>" +
           Chapter(10) + Chapter(10) + Chapter(5, "cycled='true'") + "</chapters></location><location wip='True'/>" +
           Locations(2) + "</region><region name='b'>" + Locations(2) +
           "</region></progress><locks><lock name='shop' level='5'/><lock level='7'/></locks></root>")
              .c_str()};
  // Declared after xml because members are initialised in the order of their declaration, and this
  // one is built from it.
  ConfsHolder confs{xml};
};

// The plain chapters take levels 0 to 19 and the cycled one 20 to 24. Level 31 is 11 past 20, and
// 11 modulo 5 leaves 1, so it plays as level 1 of chapter 2 and is shown as 021. The text of an id
// therefore carries the level after this folding, not the number it was made with.
TEST_F(ConfsTest, LevelsPastTheListGoRoundTheLastChapter) {
  struct {
    int level, chapter, chapterLevel;
    const char* shown;
    const char* director;
  } cases[] = {{0, 0, 0, "0-0-000", "10-0"},
               {12, 1, 2, "0-0-012", "10-2"},
               {24, 2, 4, "0-0-024", "5-4"},
               {25, 2, 0, "0-0-020", "5-0"},
               {31, 2, 1, "0-0-021", "5-1"}};
  for (const auto& [level, chapter, chapterLevel, shown, director] : cases) {
    const LevelId id(0, 0, level);
    EXPECT_EQ(id.Chapter(), chapter) << level;
    EXPECT_EQ(id.ChapterLevel(), chapterLevel) << level;
    EXPECT_EQ(id.String(), shown);
    EXPECT_EQ(confs.FindLevelInfo(id)->directorName, director);
  }
  // There is no region 7, so the level is not folded, and the three digits are a least width that
  // longer numbers may exceed.
  EXPECT_EQ(LevelId(7, 7, 1234).String(), "7-7-1234");
  EXPECT_EQ(LevelId::Unknown.String(), "-1-0-000");
  EXPECT_EQ(LevelId(0, 1, 3).String(), "0-1-003") << "a location without levels";
  EXPECT_EQ(confs.FindLevelInfo({0, 1, 3}), nullptr);
  EXPECT_EQ(confs.FindLevelInfo({0, 0, -1}), nullptr);
  // Region b has only locations 0 and 1, so the number 5 is brought back into range.
  EXPECT_EQ(LevelId(1, 5, 0).RegionLocation(), 1);
  // The last level of progress is the first one of the cycled chapter: 10 + 10 = 20.
  EXPECT_EQ(confs.regions[0].locations[0].lastProgressLevel, LevelId(0, 0, 20));
  EXPECT_EQ(confs.regions[0].locations[0].rateUsLevels, (std::vector{5, 12, 20}));
}

TEST_F(ConfsTest, FindsTheNeighboursOfALocation) {
  int region = 0, location = 0;
  // Location 1 is still marked wip. The check accepts a failure as well as a later location and
  // rules out only location 1 itself.
  EXPECT_FALSE(confs.TryGetNextLocationNum(0, 0, region, location) && location == 1) << "it is not yet to be played";
  // From the last location of a region the search goes on to the first one of the next region, and
  // fails after the last region.
  EXPECT_TRUE(confs.TryGetNextLocationNum(0, 3, region, location));
  EXPECT_EQ(LevelId(region, location, 0), LevelId(1, 0, 0));
  EXPECT_FALSE(confs.TryGetNextLocationNum(1, 1, region, location));
  EXPECT_TRUE(confs.TryGetPrevLocationNum(1, 0, region, location));
  EXPECT_EQ(LevelId(region, location, 0), LevelId(0, 3, 0));
  // Changed in the finished holder, so the search has to read the mark when it is called and not
  // remember it from loading.
  confs.regions[0].locations[3].wip = true;
  EXPECT_TRUE(confs.TryGetPrevLocationNum(1, 0, region, location));
  EXPECT_EQ(LevelId(region, location, 0), LevelId(0, 2, 0)) << "what is still being built keeps nobody back";
  EXPECT_FALSE(confs.TryGetPrevLocationNum(0, 0, region, location));
  EXPECT_EQ(confs.TryGetRegionByIndex(2), nullptr);
  EXPECT_EQ(confs.GetLocationFirstLevel(confs.regions[1].locations[1]), LevelId(1, 1, 0));
  // A LocationInfo made on the spot is not found although it is given the same numbers, so the
  // numbers alone do not make it part of the holder.
  EXPECT_EQ(confs.GetLocationFirstLevel(LocationInfo(1, 1)), LevelId::Unknown);
}

TEST_F(ConfsTest, LocksOpenWithTheProgress) {
  LevelId reached;
  // Both answers capture reached by reference, so raising its level below changes what they say
  // without installing them again.
  GameAnswers::Get().isLevelReached = [&](const LevelId& id, bool) { return reached >= id; };
  GameAnswers::Get().currentLevel = [&] { return reached; };
  EXPECT_TRUE(confs.IsLocked("shop"));
  EXPECT_FALSE(confs.IsOnRateUsLevel());
  // The lock on "shop" opens at exactly level 5, since the answer compares with >=, and 5 is also
  // the first of the rate_us_levels.
  reached.level = 5;
  EXPECT_FALSE(confs.IsLocked("shop"));
  EXPECT_TRUE(confs.IsOnRateUsLevel());
  EXPECT_FALSE(confs.IsLocked("unheard of"));
  EXPECT_EQ(confs.locks.Size(), 1u) << "a lock without a name costs only itself";
}

TEST_F(ConfsTest, MistakesAreNamedWithTheirLine) {
  const std::string text = R"(<root>
  <progress><region name="a">
    <location name="b" coins_income="lots" colour="red"><chapters><chapter cycled="True"><levels>
      <level><guests>ten</guests><time_limit>60</time_limit></level>
    </levels></chapter></chapters></location>
  </region></progress>
  <boosters><booster name="SuperBellboy"/><booster price="7" name="Rocket"/></boosters>
  <holidays><holiday name="h" end="2024-02-30"/></holidays>
  <second_chance><offers><offer objective_type="Gold, Luck"><sing/></offer></offers></second_chance>
</root>)";
  pugi::xml_document document;
  // Mistakes in values and names are logged but do not make the reading fail; only text that is
  // not well-formed, as at the end of this test, returns false.
  ASSERT_TRUE(ReadConfs(text, "Confs", document));
  for (const char* expected :
       {"Confs:3: \"coins_income\" should be a whole number, not \"lots\"", "Confs:3: \"colour\" is not known here",
        "Confs:4: \"level\" has no \"score\"", "Confs:4: \"guests\" should be a whole number, not \"ten\"",
        "Confs:7: \"name\" should be a booster's name, not \"SuperBellboy\"", "Confs:8: \"end\" should be a date",
        "Confs:9: \"objective_type\" should be kinds of objectives", "Confs:9: \"sing\" is not known here",
        "Confs:1: \"root\" has no \"player_return\""})
    EXPECT_TRUE(Logged(expected)) << expected << "\nin " << testing::PrintToString(messages);

  // A value that cannot be read falls back to its default and leaves its neighbours alone:
  // coins_income becomes 300, while the time limit beside the wrong guests is still 60. What the
  // text leaves out has defaults too, such as the price of SuperStaff and the player Mysterio.
  const ConfsHolder broken(document.child("root"));
  const LocationInfo& location = broken.regions[0].locations[0];
  EXPECT_EQ(location.coinsIncome, 300);
  EXPECT_EQ(location.levels[0]->timeLimit, 60);
  EXPECT_EQ(broken.GetBoosterInfo(BoosterName::Rocket).price, 7);
  EXPECT_EQ(broken.GetBoosterInfo(BoosterName::SuperStaff).price, 500);
  EXPECT_GT(broken.playerReturn.players.At("Mysterio").firstLevel, LevelId(99, 0, 0));

  // Without this the messages of the first text would be counted against the second.
  messages.clear();
  ASSERT_TRUE(ReadConfs(R"(<root>
  <progress><region name="a"><location name="b"><chapters><chapter cycled="True"><levels>
    <level><score/><limits><custom><event>dance</event></custom></limits></level>
  </levels></chapter></chapters></location></region></progress>
  <boosters/><second_chance><price_base><crystals>1</crystals></price_base>
  <price_progression_add><crystals>1</crystals></price_progression_add></second_chance>
  <holidays><holiday name="h" locked_until=" "/></holidays>
  <character_comments><comments_lifetime/></character_comments><player_return><player name="p"/><ghost/></player_return>
</root>)",
                        "Confs", document));
  EXPECT_EQ(messages, std::vector<std::string>()) << "what is permitted";

  EXPECT_FALSE(ReadConfs("<root>\n<a>\n</root>", "Confs", document));
  EXPECT_TRUE(Logged("Confs:3: "));
}

TEST_F(QuietTest, TheGamesConfigurationIsSound) {
  engine::Assets assets(HOTEL_SOURCE "/content");
  // The assets have to exist first, because a holder made without arguments reads its text from
  // the content.
  const ConfsHolder confs;
  EXPECT_EQ(messages, std::vector<std::string>());

  // One set serves regions and locations alike, so a location may not share its name with a region
  // either.
  std::set<std::string> names;
  for (const RegionInfo& region : confs.regions) {
    EXPECT_TRUE(names.insert(region.name).second);
    for (const LocationInfo& location : region.locations) {
      EXPECT_TRUE(names.insert(location.name).second);
      EXPECT_GE(location.levels.size(), 8u);
      // Levels past the list go round the last chapter, so it has to be a cycled one.
      EXPECT_TRUE(location.chapters.back().isCycled);
      for (const auto& level : location.levels) {
        EXPECT_GT(level->scores.Goal(), 0) << level->ToString();
        EXPECT_GT(level->timeLimit, 0) << "lost in its first frame\n" << level->ToString();
      }
      // Rewards count levels from 1 while level ids count from 0, so a chapter of ten allows 1 to
      // 10.
      for (const ChapterInfo& chapter : location.chapters)
        for (const ProgressRewardInfo& reward : chapter.rewards)
          EXPECT_TRUE(reward.level > 0 && reward.level <= int(chapter.levels.size())) << chapter.name;
    }
  }
  EXPECT_FALSE(confs.dailyBonus.rewards.empty());
  for (const auto& [name, booster] : engine::EnumNames<BoosterName>::names)
    EXPECT_TRUE(booster == BoosterName::None || confs.boosters.Contains(std::string(name))) << name;
  for (ObjectiveType type : {ObjectiveType::Time, ObjectiveType::Guests, ObjectiveType::NoTrash})
    EXPECT_TRUE(confs.secondChance.HasOffer(type)) << engine::EnumName(type);
}

TEST_F(QuietTest, WithoutAConfigurationTheGameCannotStart) {
  engine::Assets assets("/nowhere");
  EXPECT_THROW(ConfsHolder(), std::runtime_error);
  // A constructor that throws must not leave its holder behind as the current one, or later
  // readers would follow a pointer to an object that was never finished.
  EXPECT_EQ(ConfsHolder::Current(), nullptr);
}

}  // namespace Corvane
