/*
 * Checks when the vote prompt may appear: only during a running campaign, not soon after a
 * refusal, and not after a vote. Both controllers load saves from an old version, which shows that
 * a due vote silences the rating prompt.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "menu/prompts/rate_us_controller.h"
#include "menu/prompts/vote_us_controller.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

TEST_F(PlayerTest, IsAskedForAVoteWhileThereIsOneAndSeldom) {
  NetworkController network(*state);
  network.NetworkReachable = true;
  HolidaysManager holidays;
  VoteUsController vote(holidays);
  RateUsController rating(holidays);
  vote.Init();
  pugi::xml_document save;
  save.load_string("<root><vote_us vote_version='an old one'/><rate_us version='an old one'/></root>");
  vote.Load(save.child("root").child("vote_us"));
  rating.Load(save.child("root").child("rate_us"));
  EXPECT_FALSE(vote.IsVoteRequired()) << "nobody votes now";
  EXPECT_TRUE(rating.IsRateRequired());

  HolidayInfo& campaign = ConfsController::Instance()->holidays["vote_us"];
  campaign.active = true;
  // The hour on either side puts the present well inside the campaign.
  campaign.start = engine::LocalNow() - std::chrono::hours(1);
  campaign.end = engine::LocalNow() + std::chrono::hours(1);
  EXPECT_TRUE(vote.IsVoteRequired());
  EXPECT_FALSE(rating.IsRateRequired()) << "one favour is enough";

  vote.SetOfferedOnLevel(true);
  // Saves, swaps in an old version and loads again, as after an update. The node is removed so
  // that the next call finds its own.
  const auto update = [&] {
    vote.Save(save.append_child("saved"));
    save.child("saved").attribute("vote_version").set_value("an old one");
    vote.Load(save.child("saved"));
    save.remove_child("saved");
  };
  update();
  // Checked after 0 to 14 wins; the fifteenth makes the prompt due again.
  for (int wins = 0; wins < 15; ++wins) {
    EXPECT_FALSE(vote.IsVoteRequired()) << "the answer was no, and since then there were wins: " << wins;
    EventManager::Fire(Level_End{true, false});
  }
  EXPECT_TRUE(vote.IsVoteRequired());
  vote.ShowVoteUsActivity();
  update();
  EXPECT_FALSE(vote.IsVoteRequired()) << "whoever has voted is left in peace";
}

}  // namespace
}  // namespace Corvane
