/*
 * Fires events through the static bus and checks who hears them and in what order. The listeners
 * append to one shared string, which the tests compare whole, so a missing, extra or misplaced
 * call shows up. Subscriptions are made by hand, by a component's type description or by a waiting
 * routine, and the tests follow how they end: taken back, dropped with their watcher, or left
 * behind by a destroyed listener.
 */
#include "events/event_manager.h"

#include "engine/scene/scenes.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::Ref;
using engine::SceneObject;

std::string heard;

class Hearer : public engine::Component {
 public:
  void OnEnd(const Level_End& event) { heard += Object().Name() + (event.Win ? "+ " : "- "); }
  void OnOut(const Level_Out&) { heard += Object().Name() + " "; }
};

/// Does something to the bus while a listener of `Level_Out` is called.
class Meddler : public engine::Component {
 public:
  void OnOut(const Level_Out&) {
    heard += "meddler ";
    // Empties `act` before running it: an event fired from inside comes back here and must not
    // start it again, and after an exception it is gone as well.
    if (act) std::exchange(act, {})();
  }
  std::function<void()> act;
};

class Events : public engine::EngineTest {
 protected:
  Events() { heard.clear(); }
  Hearer& Make(const char* name) { return SceneObject::Make(name).Add<Hearer>(); }
  // Takes the text out as it returns it, so that the next call starts from nothing. If `Fire`
  // throws, the text stays behind.
  std::string FireOut() {
    EventManager::Fire(Level_Out{});
    return std::exchange(heard, {});
  }
};

TEST_F(Events, ReachTheirListenersInOrderOfSubscription) {
  Hearer &a = Make("a"), &b = Make("b");
  EventManager::Subscribe(&b, &Hearer::OnEnd);
  EventManager::Subscribe(&a, &Hearer::OnEnd);
  // The repeated subscription adds no second call, and `b` keeps the first place.
  EventManager::Subscribe(&b, &Hearer::OnEnd);
  EventManager::Subscribe(&a, &Hearer::OnOut);
  EventManager::Fire(Level_End{true, false});
  EXPECT_EQ(heard, "b+ a+ ");
  EventManager::Unsubscribe(&b, &Hearer::OnEnd);
  EventManager::Subscribe(&b, &Hearer::OnEnd);
  EventManager::Fire(Level_End{false, false});
  EXPECT_EQ(heard, "b+ a+ b- a- ") << "taken back before it took effect, the place stays";
}

TEST_F(Events, TwoMarksNeedTwoSubscriptions) {
  Hearer& a = Make("a");
  EventManager::Subscribe(&a, &Hearer::OnOut);
  EventManager::Unsubscribe(&a, &Hearer::OnOut);
  // Marks are counted: two of them against one new subscription leave one over, so nothing is
  // heard.
  EventManager::Unsubscribe(&a, &Hearer::OnOut);
  EventManager::Subscribe(&a, &Hearer::OnOut);
  EXPECT_EQ(FireOut(), "");
}

TEST_F(Events, ListenersMayChangeTheListWhileItIsWalked) {
  Meddler& meddler = SceneObject::Make("meddler").Add<Meddler>();
  Hearer &a = Make("a"), &b = Make("b"), &late = Make("late");
  EventManager::Subscribe(&meddler, &Meddler::OnOut);
  EventManager::Subscribe(&a, &Hearer::OnOut);
  EventManager::Subscribe(&b, &Hearer::OnOut);
  // The outer walk has just called the meddler when `a` goes and `late` comes. The inner walk
  // writes "meddler b late "; the outer one then goes on with "b " and leaves out `late`, which
  // was not there when it began.
  meddler.act = [&] {
    EventManager::Unsubscribe(&a, &Hearer::OnOut);
    EventManager::Subscribe(&late, &Hearer::OnOut);
    EventManager::Fire(Level_Out{});
  };
  EXPECT_EQ(FireOut(), "meddler meddler b late b ") << "the outer walk passes over what the inner one let go of";
  EXPECT_EQ(FireOut(), "meddler b late ");
}

TEST_F(Events, AFailureReachesWhoeverFired) {
  Meddler& meddler = SceneObject::Make("meddler").Add<Meddler>();
  Hearer& a = Make("a");
  EventManager::Subscribe(&meddler, &Meddler::OnOut);
  EventManager::Subscribe(&a, &Hearer::OnOut);
  meddler.act = [] { throw std::runtime_error("no"); };
  EXPECT_THROW(EventManager::Fire(Level_Out{}), std::runtime_error);
  // The broken-off event has left "meddler " in the text.
  heard.clear();
  EXPECT_EQ(FireOut(), "meddler a ");
}

TEST_F(Events, DestroyedWatchersAreDroppedAtTheNextSceneLoad) {
  Hearer &a = Make("a"), &watcher = Make("watcher");
  // `a` has to survive the scene load, so that its later silence can only come from the loss of
  // the watcher.
  engine->scenes.Outlive(a.Object());
  EventManager::Subscribe(&watcher, &a, &Hearer::OnOut);
  watcher.Object().DestroyNow();
  EXPECT_EQ(FireOut(), "a ");
  File("scenes/Next.xml", "<scene/>");
  engine->scenes.LoadAlone("Next");
  Frames(3);
  EXPECT_EQ(FireOut(), "");
  EXPECT_EQ(EventManager::Instance().FindHandler<Level_Out>()->Count(), 0u);
}

TEST_F(Events, DestroyedListenersAreNotCalled) {
  Hearer& a = Make("a");
  EventManager::Subscribe(&a, &Hearer::OnOut);
  // Here the listener itself goes, and the next event both skips it and clears its entry, without
  // a scene load.
  a.Object().DestroyNow();
  EXPECT_EQ(FireOut(), "");
  EXPECT_EQ(EventManager::Instance().FindHandler<Level_Out>()->Count(), 0u);
}

// Subscribes through its type description and fires while it is being activated, which shows that
// it already hears by then.
class Servant : public Hearer {
 public:
  static void Describe(engine::Type<Servant>& type) { Hears(type, &Servant::OnOut, &Servant::OnEnd); }
  void OnActivate() override { EventManager::Fire(Level_End{true, false}); }
};
class Bellboy : public Servant {};

TEST_F(Events, AreHeardWhileAtWork) {
  Servant& servant = SceneObject::Make("servant").Add<Servant>();
  SceneObject::Make("bellboy").Add<Bellboy>();
  // The servant's activation reaches the servant alone; the bellboy's then reaches both, in the
  // order "servant+ bellboy+ ".
  EXPECT_EQ(std::exchange(heard, {}), "servant+ servant+ bellboy+ ");
  EXPECT_EQ(FireOut(), "servant bellboy ");
  servant.SetEnabled(false);
  EXPECT_EQ(FireOut(), "bellboy ");
  servant.SetEnabled(true);
  heard.clear();
  EXPECT_EQ(FireOut(), "bellboy servant ");
}

class Guest : public engine::Referable {
 public:
  void OnOut(const Level_Out&) { heard += "guest "; }
};

TEST_F(Events, ANewcomerInADestroyedListenersPlaceIsCalled) {
  std::optional<Guest> place;
  for (int i = 0; i < 2; ++i) {
    // The second guest is built at the address of the first. It must not be taken for a repeated
    // subscription of the dead one, nor be called for both.
    place.emplace();
    EventManager::Subscribe(&*place, &Guest::OnOut);
  }
  EXPECT_EQ(FireOut(), "guest ");
}

TEST_F(Events, WhoIsDroppedTakesAlongWhatItWatches) {
  const std::string controller;
  Guest part;
  EventManager::Subscribe(&controller, &part, &Guest::OnOut);
  EXPECT_EQ(FireOut(), "guest ");
  EventManager::Drop(&controller);
  EXPECT_EQ(FireOut(), "");
}

engine::Routine WaitForWin(std::shared_ptr<bool> done) {
  co_await EventManager::WaitFor<Level_End>([](const Level_End& event) { return event.Win; });
  *done = true;
}

TEST_F(Events, RoutinesWaitForThem) {
  auto done = std::make_shared<bool>();
  engine->routines.Start(WaitForWin(done));
  EventManager::Fire(Level_End{false, false});
  Frames(2);
  EXPECT_FALSE(*done);
  EventManager::Fire(Level_End{true, false});
  // Firing does not resume the routine on the spot; it goes on in the next frame.
  EXPECT_FALSE(*done);
  Frames(1);
  EXPECT_TRUE(*done);
  EXPECT_EQ(EventManager::Instance().FindHandler<Level_End>()->Count(), 0u);
}

TEST_F(Events, UnsubscribingBringsNoBusIntoBeing) {
  Hearer& a = Make("a");
  EventManager::Unsubscribe(&a, &Hearer::OnOut);
  EXPECT_EQ(engine->scenes.FindObject("[EventHelper]"), nullptr);
  EventManager::Fire(Level_Out{});
  EXPECT_NE(engine->scenes.FindObject("[EventHelper]"), nullptr);
}

}  // namespace
}  // namespace Corvane
