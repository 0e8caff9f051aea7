/*
 * Records which steps components go through, and in what order, as objects are activated, hidden,
 * destroyed or throw. Witness writes its object's name and the step into one shared list, and Take
 * hands the list over and empties it, so a check sees just what happened since the last one. The
 * later tests turn to references and listeners whose target is gone.
 */
#include <optional>

#include "engine/scene/scenes.h"
#include "support/engine_test.h"

namespace engine {
namespace {

// Lives outside the fixture, so steps taken while the engine itself is torn down can still be
// written.
std::vector<std::string> steps;

class Witness : public Component {
 public:
  void OnCreate() override { Note("create"); }
  void OnActivate() override { Note("activate"); }
  void OnStart() override { Note("start"); }
  void OnFrame() override { Note("frame"); }
  void OnLateFrame() override { Note("late"); }
  void OnDeactivate() override { Note("deactivate"); }
  void OnDestroy() override { Note("destroy"); }

 private:
  void Note(const char* step) { steps.push_back(Object().Name() + " " + step); }
};

class Leader : public Witness {
 public:
  // A lower order runs earlier, so a Leader comes before a plain Witness wherever it is in the
  // tree.
  static void Describe(Type<Leader>& type) { type.Order(-100); }
};

class HidesItself : public Witness {
 public:
  // Writes nothing itself, so an empty list proves that no later step was run.
  void OnCreate() override { Object().SetActive(false); }
};

class Thrower : public Component {
 public:
  void OnFrame() override { throw std::runtime_error("no towels"); }
  // The reference is empty, and using it throws a logic_error.
  void UseNothing() { Ref<Witness>()->OnFrame(); }
};

using Steps = std::vector<std::string>;

class Lifecycle : public EngineTest {
 protected:
  Lifecycle() { steps.clear(); }
  Steps Take() { return std::exchange(steps, {}); }
};

TEST_F(Lifecycle, RunsTheStepsInOrder) {
  SceneObject& hotel = SceneObject::Make("hotel", nullptr, false);
  SceneObject& room = SceneObject::Make("room", &hotel);
  Witness& witness = room.Add<Witness>();
  hotel.Add<Leader>();
  EXPECT_EQ(Take(), Steps{}) << "nothing happens while inactive";
  hotel.SetActive(true);
  // Create and activate follow each other for one component before the next has its turn. Start
  // waits for the first frame, where it runs for both before either gets its frame step.
  EXPECT_EQ(Take(), (Steps{"hotel create", "hotel activate", "room create", "room activate"}));
  Frames(1);
  EXPECT_EQ(Take(), (Steps{"hotel start", "room start", "hotel frame", "room frame", "hotel late", "room late"}));
  // The room is deactivated here by its own switch and the hotel by the next line, so the order is
  // that of the calls.
  witness.SetEnabled(false);
  hotel.SetActive(false);
  EXPECT_EQ(Take(), (Steps{"room deactivate", "hotel deactivate"}));
  hotel.SetActive(true);
  witness.SetEnabled(true);
  Frames(1);
  EXPECT_EQ(Take(), (Steps{"hotel activate", "room activate", "hotel frame", "room frame", "hotel late", "room late"}))
      << "neither created nor started twice";
}

TEST_F(Lifecycle, CreationOrderFollowsTheClassBeforeTheTree) {
  SceneObject& top = SceneObject::Make("top", nullptr, false);
  SceneObject::Make("first", &top).Add<Witness>();
  SceneObject::Make("second", &top).Add<Leader>();
  top.SetActive(true);
  EXPECT_EQ(Take(), (Steps{"second create", "second activate", "first create", "first activate"}));
}

TEST_F(Lifecycle, DestructionWaitsForTheEndOfTheFrame) {
  SceneObject& guest = SceneObject::Make("guest");
  Ref<Witness> witness = guest.Add<Witness>();
  Ref<SceneObject> ref = guest;
  Frames(1);
  Take();
  guest.Destroy();
  // Destroy only marks the guest. It can still be found and takes part in the coming frame, at
  // whose end it is deactivated and destroyed.
  EXPECT_TRUE(ref);
  EXPECT_TRUE(guest.Active());
  EXPECT_EQ(engine->scenes.First<Witness>(), witness.Get());
  Frames(1);
  EXPECT_EQ(Take(), (Steps{"guest frame", "guest late", "guest deactivate", "guest destroy"}));
  EXPECT_FALSE(ref);
  // An emptied reference still differs from one that was never set.
  EXPECT_TRUE(ref.WasSet());
  EXPECT_EQ(witness, nullptr);

  SceneObject& other = SceneObject::Make("other");
  Ref<Witness> reused = other.Add<Witness>();
  EXPECT_FALSE(reused == witness) << "the slot serves again, the reference does not";
  other.DestroyNow();
  EXPECT_FALSE(reused);
}

TEST_F(Lifecycle, WhatHidesItselfWhileCreatedIsNotActivated) {
  SceneObject::Make("panel").Add<HidesItself>();
  Frames(1);
  EXPECT_EQ(Take(), Steps{});
}

TEST_F(Lifecycle, LastStepsMayStillLookAround) {
  class Farewell : public Component {
   public:
    void OnDestroy() override { steps.push_back(Scenes::Get().First<Farewell>() ? "company" : "alone"); }
  };
  SceneObject::Make("guest").Add<Farewell>();
  // Keeps the owner until the others are gone. The guest goes first and still finds the owner's
  // component; the owner then finds none, not even its own.
  Scenes::Get().Outlive(SceneObject::Make("owner"));
  Scenes::Get().FindObject("owner")->Add<Farewell>();
  engine.reset();
  EXPECT_EQ(Take(), (Steps{"company", "alone"}));
}

TEST_F(Lifecycle, OneThatThrowsCostsOnlyItself) {
  SceneObject::Make("before").Add<Witness>();
  SceneObject::Make("broken").Add<Thrower>();
  SceneObject::Make("after").Add<Witness>();
  Frames(1);
  // The exception ends just the thrower's step: "after" still gets its frame, and both witnesses
  // get their late step.
  EXPECT_EQ(Take(), (Steps{"before create", "before activate", "after create", "after activate", "before start",
                           "after start", "before frame", "after frame", "before late", "after late"}));
  EXPECT_EQ(TakeComplaints(), "runtime_error: no towels\n");

  Listeners<> listeners;
  listeners.Add(engine->scenes.First<Thrower>(), &Thrower::UseNothing);
  listeners.Add(engine->scenes.First<Witness>(), &Witness::OnFrame);
  listeners.Tell();
  // The first listener throws, and the second is told all the same.
  EXPECT_EQ(Take(), Steps{"before frame"});
  EXPECT_EQ(TakeComplaints(), "logic_error: a Witness is needed here, but none was set or it is gone\n");
}

TEST_F(Lifecycle, AListenerIsNotTakenForTheDeadOneInWhosePlaceItStands) {
  struct Guest : Referable {
    void OnBell() { steps.push_back("bell"); }
  };
  std::optional<Guest> place;
  Listeners<> bell;
  // The second emplace destroys the first guest and builds another at the same address, so the
  // list holds a dead and a living entry that look alike by address. Remove has to take out the
  // living one; had it taken the dead one, Tell would still write "bell".
  for (int i = 0; i < 2; ++i) bell.Add(&place.emplace(), &Guest::OnBell);
  bell.Remove(&*place, &Guest::OnBell);
  bell.Tell();
  EXPECT_EQ(Take(), Steps{});
}

}  // namespace
}  // namespace engine
