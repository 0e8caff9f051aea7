/*
 * Feeds small XML snippets to the comment configuration and checks what comes out: which lines a
 * speaker may say now, when a tracked comment expires and how long a line lives by its length. The
 * last test loads the game's own content instead and compares the keys that people say with the
 * localization terms, in both directions.
 */
#include "hotel/comments/comments_config.h"

#include <set>

#include "configuration/confs_holder.h"
#include "engine/engine.h"
#include "hotel/comments/progress_tracker.h"
#include "support/engine_test.h"
#include "support/quiet_test.h"

namespace Corvane {

using CommentsConfigTest = QuietTest;

// The 'old' line listed for 'Chef' must not turn up under 'chef'.
TEST_F(CommentsConfigTest, ASpeakerRunsThroughTheLinesThatAreNotLocked) {
  CommentsPack pack;
  pack.Load(
      Xml("<p><comments_list character_name='Chef'><comment key='old'/></comments_list>"
          "<comments_list character_name='chef'><comment key='a'/><comment key='b'/>"
          "<comment key='c'><lock type='location_lock' last_location='1'/><lock type='other'/></comment>"
          "</comments_list></p>"));
  EXPECT_EQ(pack.GetVariantsCount("chef"), 2);
  // Ten draws go well past the two open lines, so a locked 'c' that slipped in would have its
  // chance to show.
  for (int round = 0; round < 10; ++round)
    EXPECT_TRUE(std::set<std::string>({"a", "b"}).contains(pack.GetVariant("chef")));
  // The level changes after Load and 'c' opens, so location locks are weighed at each query. The
  // lock of type 'other' does not hold the line back.
  GameAnswers::Get().currentLevel = [] { return LevelId(0, 2, 0); };
  EXPECT_EQ(pack.GetVariantsCount("chef"), 3);
  EXPECT_EQ(pack.GetVariant("nobody"), "");
}

TEST_F(CommentsConfigTest, TrackedCommentsShareTheUsualExpiration) {
  CommentsConfig config;
  config.Load(
      Xml("<c><comment_expiration_sec>60</comment_expiration_sec><tracked_comments>"
          "<tracked_comment id='a' reset_list='b, c,'><tracker_config alias='x'><state n='1'/></tracker_config>"
          "</tracked_comment><tracked_comment id='b' expiration='5'/></tracked_comments></c>"));
  ASSERT_EQ(config.trackedComments.size(), 2u);
  EXPECT_EQ(config.trackedComments[0].expiration, 60);
  // Spaces around the names are trimmed, but the trailing comma still yields an empty last name.
  EXPECT_EQ(config.trackedComments[0].resetCommentsList, (std::vector<std::string>{"b", "c", ""}));
  EXPECT_EQ(config.trackedComments[0].trackerConfig->child("tracker_config").child("state").attribute("n").as_int(), 1);
  EXPECT_EQ(config.trackedComments[1].expiration, 5);
  EXPECT_TRUE(config.trackedComments[1].resetCommentsList.empty());
  // Without a lifetime node the load only logs this and still fills in the rest.
  EXPECT_TRUE(Logged("CommentLifetimeConfig loading failed, node == null!"));
}

TEST_F(CommentsConfigTest, LongerLinesStayLonger) {
  CommentLifetimeConfig lifetime;
  lifetime.Load(Xml("<l min_time='3' max_time='8' min_chars='20' max_chars='120'/>"));
  EXPECT_FLOAT_EQ(lifetime.GetLifeTime(std::string(10, 'a')), 3);
  // Halfway from 20 to 120 characters gives halfway from 3 to 8: 3 + 0.5 * 5 = 5.5. Below 20 the
  // time stays at 3.
  EXPECT_FLOAT_EQ(lifetime.GetLifeTime(std::string(70, 'a')), 5.5f);
  std::string cyrillic;
  // This letter takes two bytes in UTF-8, so counting bytes would give 140, beyond 120, and a time
  // of 8.
  for (int i = 0; i < 70; ++i) cyrillic += "ж";
  EXPECT_FLOAT_EQ(lifetime.GetLifeTime(cyrillic), 5.5f) << "characters count, not bytes";
  // With equal bounds there is no range to divide by: 20 characters get the shortest time, 21 the
  // longest.
  lifetime.maxChars = 20;
  EXPECT_FLOAT_EQ(lifetime.GetLifeTime(std::string(20, 'a')), 3);
  EXPECT_FLOAT_EQ(lifetime.GetLifeTime(std::string(21, 'a')), 8);
}

/// What people say in the game itself.
struct TheGamesComments : engine::EngineTest {
  TheGamesComments() : EngineTest(HOTEL_CONTENT) {}
};

TEST_F(TheGamesComments, HaveWordsAndNoticeEveryThing) {
  engine->localization.Load();
  ConfsHolder confs;
  CommentsConfig& comments = confs.characterComments;
  std::vector<CommentsPack> packs{comments.forcedComments, comments.letsWorkComments};
  std::set<std::string> noticed;
  for (const TrackedCommentConfig& tracked : comments.trackedComments) {
    packs.push_back(tracked.commentsPack);
    noticed.insert(tracked.trackerConfig->document_element().attribute("alias").value());
  }
  // Aliases are gathered in a set, so two comments with the same tracker count once and cannot
  // hide one that is unused.
  EXPECT_EQ(noticed.size(), engine::EnumNames<TrackerAlias>::names.size());

  std::set<std::string> said;
  for (const CommentsPack& pack : packs)
    for (const auto& [speaker, lines] : pack.commentDecks) {
      EXPECT_GT(lines.GetOptions().size(), 1u) << speaker << " would repeat the same line";
      for (const Comment& line : lines.GetOptions()) said.insert("CharacterComments/" + line.commentKey);
    }
  std::vector<std::string> terms = engine->localization.Terms("CharacterComments");
  // Those come in place of the same words for a stranger.
  std::erase_if(terms, [&](const std::string& term) {
    // A "WithName" term is dropped only if its plain form is said; an orphan stays and fails the
    // comparison below.
    return term.ends_with("WithName") && said.contains(term.substr(0, term.rfind("WithName")));
  });
  // Equality fails both for a line without a term and for a term that nobody says.
  EXPECT_EQ(said, std::set<std::string>(terms.begin(), terms.end()));
  engine->localization.SetLanguage("de");
  for (const std::string& term : engine->localization.Untranslated()) EXPECT_FALSE(said.contains(term)) << term;
}

}  // namespace Corvane
