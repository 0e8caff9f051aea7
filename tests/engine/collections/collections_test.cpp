/*
 * Checks the small containers: decks and shuffled walks that give each item once a round, a pool
 * that reuses objects, a dictionary that makes what is missing and a view that only reads a list.
 */
#include <set>

#include "engine/collections/deck.h"
#include "engine/collections/default_value_dictionary.h"
#include "engine/collections/linked_list_readonly.h"
#include "engine/collections/pooled_objects_collection.h"
#include "engine/collections/shuffled.h"
#include "support/quiet_test.h"

namespace engine {

using Collections = Corvane::QuietTest;

TEST_F(Collections, ADeckHandsOutEveryOptionOncePerRound) {
  Deck<int> deck;
  // A deck that was never given options throws, while one that was given none, as at the end of
  // this test, hands out the default value.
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
  // What is unwanted just now comes next.
  deck.SetOptions({7, 7, 8});
  // The two sevens that were passed over are not lost: they are still next in the round. When
  // nothing but the unwanted is left, it is handed out after all.
  EXPECT_EQ((std::vector{deck.GetOptionBut(7), deck.GetOption(), deck.GetOption()}), (std::vector{8, 7, 7}));
  deck.SetOptions({7, 7});
  EXPECT_EQ(deck.GetOptionBut(7), 7);
  deck.SetOptions({});
  EXPECT_EQ(deck.GetOption(), 0);
}

TEST_F(Collections, AShuffledWalkMeetsEveryItemOnce) {
  std::set<std::vector<int>> walks;
  Shuffled<int> shuffled = Shuffle(std::vector{1, 2, 3, 4});
  // Each loop over the same object shuffles anew, so many walks meet all 4 * 3 * 2 * 1 = 24
  // orders.
  for (int walk = 0; walk < 200; ++walk) {
    std::vector<int> met;
    for (int item : shuffled) met.push_back(item);
    walks.insert(met);
    EXPECT_EQ(std::set(met.begin(), met.end()).size(), 4u);
  }
  EXPECT_EQ(walks.size(), 24u);
  for (int item : Shuffle(std::vector<int>())) ADD_FAILURE() << item;
}

TEST_F(Collections, PooledObjectsAreReusedInTheReverseOrder) {
  // Sized beforehand, because the pool holds pointers into it that growing would break.
  std::vector<int> numbers(10);
  int made = 0;
  PooledObjectsCollection<int*> objects([&] { return &numbers[size_t(made++)]; });
  std::vector<int*> placed;
  objects.OnPlacedIntoPool = [&](int* object) { placed.push_back(object); };
  objects.SetActiveObjectsCount(3);
  int *first = objects[0], *second = objects[1], *third = objects[2];
  objects.SetActiveObjectsCount(0);
  // Objects leave from the last to the first, so the first lies on top and is the next to be used.
  EXPECT_EQ(placed, (std::vector{third, second, first}));
  objects.AddObjToPool(second);
  EXPECT_EQ(placed.size(), 3u) << "it was there already";
  EXPECT_EQ(objects.AddActiveObject(), first);
  int* found = nullptr;
  EXPECT_TRUE(objects.TryGetActiveObject([&](int* object) { return object == first; }, found));
  EXPECT_FALSE(objects.TryGetActiveObject([&](int* object) { return object == second; }, found));
  EXPECT_EQ(made, 3);
}

TEST_F(Collections, MissingValuesAreMadeOnceAndListsOnlyRead) {
  int made = 0;
  DefaultValueDictionary<std::string, int> dictionary([&] { return ++made; });
  // The maker runs once per missing key: 1 + 1. If it ran at each access, the sum would be 1 + 2.
  EXPECT_EQ(dictionary["a"] + dictionary["a"], 2);
  dictionary["b"] = 9;
  EXPECT_EQ(dictionary["b"], 9);

  const std::list<int> list{1, 2, 3};
  LinkedListReadonly<int> view(list);
  EXPECT_EQ(view.FirstOrDefault([](int i) { return i > 1; }), 2);
  EXPECT_FALSE(view.Any([](int i) { return i > 3; }));
}

}  // namespace engine
