/*
 * Feeds states of older versions to the migrator and compares the XML that comes out. Migrate
 * wraps a piece of content in a root of the wanted version and checks that it ends up at 17, and
 * Owed turns the resulting compensations into one line of text. The cases cover what a player is
 * owed for each version, purchases that are given back, elements that change their form, a running
 * win streak, and input that is no state.
 */
#include "save/state_migrator.h"

#include <fmt/format.h>

#include "configuration/confs_holder.h"
#include "engine/system/application.h"
#include "support/quiet_test.h"
#include "support/temporary_folder.h"

namespace Corvane {

class StateMigratorTest : public QuietTest {
 protected:
  /// A state of that version, brought up to date. Its root is returned and lives as long as the test.
  pugi::xml_node Migrate(int version, const std::string& content) {
    const std::string text = fmt::format("<root version='{}'>{}</root>", version, content);
    // The fixture holds a single document, so a root returned earlier must not be used once this
    // has run again.
    document = StateMigrator::Migrate(XmlUtils::TextToXmlDocument(text));
    EXPECT_TRUE(document) << text << testing::PrintToString(messages);
    // Returns an empty node, on which pugixml lookups are harmless, so the test reports its
    // failures instead of crashing.
    if (!document) return {};
    EXPECT_STREQ(document->child("root").attribute("version").value(), "17");
    return document->child("root");
  }
  /// "coins 1000, crystals 10"
  static std::string Owed(pugi::xml_node root) {
    // Keeps the order of the document, which makes the order of the entries part of what is
    // compared.
    std::string text;
    for (pugi::xml_node entry : root.child("compensations"))
      text += fmt::format("{}{} {}", text.empty() ? "" : ", ", entry.attribute("name").value(),
                          entry.attribute("value").value());
    return text;
  }
  // The first location, at 9, is a decoy. Location(0, 5) earns no SuperStaff although the decoy's
  // level is higher, so the second entry is the one that has to count.
  static std::string Location(int location, int level) {
    return fmt::format(
        "<progress><region><location location='9' level='9'/><location location='{}' level='{}' "
        "inner_level='{}'/></region></progress>",
        location, level, level);
  }

  TemporaryFolder folder;
  engine::Application application{{"", "", "1.8.4b"}, folder.Path()};
  XmlDocument document;
};

TEST_F(StateMigratorTest, EveryVersionIsCompensatedForItsChanges) {
  const std::string old = "<balance coins='7'/><progress inner_level='40'/><purchases count='2'/>";
  // Each row runs all steps from its version upwards, so older states collect more. In version 0
  // the old content brings 20 crystals, 800 coins, 3 SuperStaff and 5 Rocket more than an empty
  // state. In version 14 the 7 crystals already owed grow by 5 to 12 in the same entry.
  struct {
    int version;
    std::string content, owed;
  } cases[] = {
      {0, old, "crystals 175, coins 21800, SuperStaff 5, Rocket 8, immortal 120"},
      {0, "", "coins 21000, crystals 155, SuperStaff 2, Rocket 3, immortal 120"},
      {1, old, "crystals 145, SuperStaff 2, coins 20000, Rocket 3, immortal 120"},
      {2, old, "crystals 95, coins 20000, Rocket 3, immortal 120"},
      {3, old, "coins 20000, crystals 75, Rocket 3, immortal 120"},
      {4, Location(0, 5), "crystals 25, Rocket 3, immortal 120"},
      {4, Location(0, 6), "crystals 15, Rocket 3, immortal 120, SuperStaff 3"},
      {4, Location(0, 28), "crystals 15, Rocket 3, immortal 120, SuperStaff 3, SuperStation 3"},
      {4, Location(1, 6), "crystals 15, Rocket 3, immortal 120, SuperStaff 3, SuperStation 3, DoubleIncome 3"},
      {7, "", "immortal 60, crystals 5"},
      {8, "", "immortal 30, crystals 5"},
      {14, "<compensations><compensation name='crystals' value='7'/></compensations>", "crystals 12, immortal 30"},
      {15, "", ""},
      {16, "", ""},
      {17, "", ""},
      {18, "", ""}};
  for (const auto& [version, content, owed] : cases) {
    const pugi::xml_node root = Migrate(version, content);
    EXPECT_EQ(Owed(root), owed) << "version " << version << " " << content;
    // Where nothing is owed, the element must be absent altogether, not merely without entries.
    EXPECT_EQ(root.child("compensations").empty(), owed.empty()) << version;
  }
}

TEST_F(StateMigratorTest, PurchasesAreRestoredOnce) {
  // Purchases can be given back only for products listed here. The apostrophe in the first name
  // checks that it does not upset the search for a product.
  GameAnswers::Get().products = [] {
    return std::vector<Product>{{"o'hara", {{"crystals", 2.5f}, {"immortal", 2}, {"SuperBellboy", 1}}},
                                {"other", {{"coins", 5}}}};
  };
  // Three were bought and one is compensated, so two are owed: 2 SuperStaff for the SuperBellboy,
  // and 2 x 2 units of immortal, which add 240 to the usual 120. The other product adds 2 x 5
  // coins, and the unknown one nothing.
  pugi::xml_node root = Migrate(2,
                                "<purchases><purchase name=\"o'hara\" count='3' compensated='1'/>"
                                "<purchase name='other' count='2'/><purchase name='unknown' count='9'/></purchases>");
  EXPECT_EQ(Owed(root), "crystals 101, immortal 360, SuperStaff 2, coins 20010, Rocket 3");
  StateMigrator::Compensation again;
  // The first run has marked the purchases in the document, so a second one must find nothing left
  // to give.
  StateMigrator::RestorePurchases(*document, again);
  EXPECT_TRUE(again.Empty());
}

TEST_F(StateMigratorTest, ElementsTakeTheirNewForms) {
  // A booster with just a name and a value becomes an element of that name, with SuperBellboy
  // renamed. One with a further attribute keeps its form, as does "a b", since a blank cannot
  // stand in an element name.
  EXPECT_EQ(
      Written(Migrate(8,
                      "<chapter_chest><reward><coins>5</coins><booster name='SuperBellboy' value='2'/>"
                      "<booster name='Rocket' value='1' old='1'/><booster name='a b' value='1'/></reward>"
                      "</chapter_chest>")
                  .child("chapter_chest")),
      "<chapter_chest><reward><coins>5</coins><SuperStaff>2</SuperStaff>"
      "<booster name=\"Rocket\" value=\"1\" old=\"1\"/><booster name=\"a b\" value=\"1\"/></reward></chapter_chest>");
  EXPECT_EQ(Written(Migrate(6, "<boosters><booster name='SuperBellboy' count='4'/></boosters>").child("boosters")),
            "<boosters><booster name=\"SuperStaff\" count=\"4\"/></boosters>");
  // Only enable_push moves to the new element; the other attribute stays where it was.
  EXPECT_EQ(Written(Migrate(12, "<analytics enable_push='False' x='1'/>")),
            "<root version=\"17\"><analytics x=\"1\"/><notification enable_push=\"False\"/>"
            "<compensations active=\"True\"><compensation name=\"immortal\" value=\"30\"/>"
            "<compensation name=\"crystals\" value=\"5\"/></compensations></root>");
  // The True of rater is not carried over: voter starts at False.
  EXPECT_EQ(Written(Migrate(15, "<rate_us rater='True'/>").child("vote_us")),
            "<vote_us voter=\"False\" vote_version_updated=\"False\" vote_offered_on_level=\"False\" "
            "level_vote_was_offered=\"15\" vote_version=\"some old version\"/>");
  EXPECT_EQ(Written(Migrate(9, "<rate_us rater='True' offered='True' version='1.2'/>").child("rate_us")),
            "<rate_us rater=\"True\" version_updated=\"True\" offered=\"False\" version=\"1.2\"/>");
}

TEST_F(StateMigratorTest, AWinStreakFollowsTheRenumberedLevels) {
  // The state names its location by index, so location 1 is the second one here, with a streak
  // from 17 to 30.
  const Xml xml(
      "<root><progress><region><location/><location><win_streak><streak_config start_level='17' end_level='30'/>"
      "</win_streak></location></region></progress></root>");
  // Never passed to Migrate, but it must be alive meanwhile: the end level 30 expected below
  // occurs nowhere else.
  const ConfsHolder confs(xml);
  // A streak goes on if it began no later than 17 and the player has reached 17; it then starts at
  // 17. So 16 to 17 continues, 16 to 16 has not arrived yet, and 18 lies behind the configured
  // start.
  struct {
    int start, current, state, newStart;
  } cases[] = {{16, 16, 0, 0}, {16, 17, 1, 17}, {17, 20, 1, 17}, {18, 20, 0, 0}};
  for (const auto& [start, current, state, newStart] : cases) {
    const pugi::xml_node streak =
        Migrate(10, fmt::format("<progress location='1' level='{}'/><win_streak state='1' level_tutor_shown='True'>"
                                "<streak_start_level location='1' level='{}'/></win_streak>",
                                current, start))
            .child("win_streak");
    EXPECT_EQ(streak.attribute("state").as_int(), state) << start;
    EXPECT_EQ(streak.child("streak_start_level").attribute("level").as_int(), newStart) << start;
    // A missing element reads as 0 in pugixml, so an ended streak may simply lack it.
    EXPECT_EQ(streak.child("active_streak").attribute("end_level").as_int(), state ? 30 : 0) << start;
    EXPECT_TRUE(streak.attribute("level_tutor_shown").as_bool());
  }
}

TEST_F(StateMigratorTest, WhatIsNoStateIsNotMigrated) {
  EXPECT_FALSE(StateMigrator::Migrate(nullptr));
  EXPECT_FALSE(StateMigrator::Migrate(XmlUtils::TextToXmlDocument("<html/>")));
  EXPECT_TRUE(Logged("StateMigrator.SafeMigrate() mirgation error: "));
  // A root without a version is handed back unmarked and counts as version 0.
  XmlDocument unnumbered = StateMigrator::Migrate(XmlUtils::TextToXmlDocument("<root/>"));
  EXPECT_FALSE(unnumbered->child("root").attribute("version"));
  EXPECT_EQ(StateMigrator::GetStateVersion(unnumbered), 0);
  // A version that is no number is replaced by 17 without any step being run, so no compensation
  // is added.
  const auto damaged = StateMigrator::Migrate(XmlUtils::TextToXmlDocument("<root version='1x'><lives/></root>"));
  EXPECT_EQ(Written(damaged->document_element()), "<root version=\"17\"><lives/></root>") << "nothing is migrated";
}

}  // namespace Corvane
