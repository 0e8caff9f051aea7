/*
 * Follows the rating prompt through wins, refusals, updates and restarts by feeding one controller
 * with hand-written or previously saved XML. An old version in the save stands for an update, and
 * a won level lifts the block left by an earlier offer.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "menu/prompts/rate_us_controller.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

TEST_F(PlayerTest, IsAskedForARatingOnceAfterEachUpdate) {
  NetworkController network(*state);
  network.NetworkReachable = true;
  HolidaysManager holidays;
  RateUsController rating(holidays);
  rating.Init();
  pugi::xml_document save;
  const auto restart = [&] {
    rating.Reset();
    rating.Load(save.document_element());
  };
  // Replaces the save with what the controller writes, so that calling this and then `restart`
  // acts like closing and reopening the game.
  const auto remember = [&] {
    save.reset();
    rating.Save(save.append_child("rate_us"));
  };

  save.load_string("<rate_us/>");
  restart();
  EXPECT_FALSE(rating.IsRateRequired()) << "the first version is no update";
  save.load_string("<rate_us version='an old one' offered='True'/>");
  restart();
  EXPECT_FALSE(rating.IsRateRequired()) << "it was asked since the last win";
  EventManager::Fire(Level_End{false, false});
  EXPECT_FALSE(rating.IsRateRequired());
  EventManager::Fire(Level_End{true, false});
  remember();
  restart();
  EXPECT_TRUE(rating.IsRateRequired()) << "the update is remembered";
  network.NetworkReachable = false;
  EXPECT_FALSE(rating.IsRateRequired()) << "the page could not be shown";
  network.NetworkReachable = true;

  rating.SetOfferedOnLevel(true);
  EventManager::Fire(Level_End{true, false});
  EXPECT_FALSE(rating.IsRateRequired()) << "the answer was no";
  rating.ShowRateUsActivity();
  remember();
  // Makes the game look updated again, so only the remembered rating can hold the prompt back.
  save.document_element().attribute("version").set_value("an old one");
  restart();
  EXPECT_FALSE(rating.IsRateRequired()) << "whoever has rated is left in peace";
}

}  // namespace
}  // namespace Corvane
