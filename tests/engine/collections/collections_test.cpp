#include <set>

#include "engine/collections/deck.h"
#include "engine/collections/shuffled.h"
#include "support/quiet_test.h"

namespace engine {

using Collections = Corvane::QuietTest;

TEST_F(Collections, ADeckHandsOutEveryOptionOncePerRound) {
  Deck<int> deck;
  EXPECT_THROW(deck.GetOption(), std::invalid_argument);
  deck.SetOptions({1, 2, 3, 4, 5});
  std::set<std::vector<int>> rounds;
  for (int round = 0; round < 20; ++round) {
    std::vector<int> drawn(5);
    for (int& option : drawn) option = deck.GetOption();
    rounds.insert(drawn);
    EXPECT_EQ(std::set(drawn.begin(), drawn.end()).size(), 5u);
  }
  EXPECT_GT(rounds.size(), 10u);
  deck.DontShuffle = true;
  deck.SetOptions({7, 8});
  EXPECT_EQ((std::vector{deck.GetOption(), deck.GetOption(), deck.GetOption()}), (std::vector{7, 8, 7}));
  deck.SetOptions({});
  EXPECT_EQ(deck.GetOption(), 0);
}

TEST_F(Collections, AShuffledWalkMeetsEveryItemOnce) {
  std::set<std::vector<int>> walks;
  Shuffled<int> shuffled = Shuffle(std::vector{1, 2, 3, 4});
  for (int walk = 0; walk < 200; ++walk) {
    std::vector<int> met;
    for (int item : shuffled) met.push_back(item);
    walks.insert(met);
    EXPECT_EQ(std::set(met.begin(), met.end()).size(), 4u);
  }
  EXPECT_EQ(walks.size(), 24u);
  for (int item : Shuffle(std::vector<int>())) ADD_FAILURE() << item;
}

}  // namespace engine
