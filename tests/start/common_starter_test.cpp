/*
 * Puts starters and scene singletons into a bare engine and checks which calls reach them, how
 * often and in which order. The callbacks append a word each to one shared string, so a test
 * compares a whole sequence with a single literal. The bound game state has the ticker as its one
 * entry, hence a "tick" shows that somebody updated the state. Tests empty the string between
 * phases to look at one of them alone.
 */
#include "start/common_starter.h"

#include "engine/scene/scene_singleton.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::SceneObject;

// Outlives the single test, so the fixture empties it before each one.
std::string told;

struct Ticker : SController {
  void Update() override { told += "tick "; }
  void OnAppFocus(bool hasFocus) override { told += hasFocus ? "focus " : "blur "; }
  void Save(pugi::xml_node) override { told += "save "; }
  std::string debugName() const override { return "Ticker"; }
};

class Entry : public Starter<Entry> {
 public:
  void OnStart() override { told += Object().Name() + " starts "; }
};

class Reception : public engine::SceneSingleton<Reception> {
  void Init() override { told += "set up "; }
};

class Starters : public engine::EngineTest {
 protected:
  Starters() {
    told.clear();
    engine->types.Add<Entry>();
    engine->types.Add<Reception>();
    engine->services.Bind<GameState>([] {
      return std::make_shared<GameState>(
          std::vector<GameState::Entry>{{"ticker", [](GameState&) { return std::make_shared<Ticker>(); }}});
    });
    EventManager::Subscribe(this, &Starters::OnPause);
  }
  // The subscription names this fixture, so it has to end before the fixture does.
  ~Starters() override { EventManager::Drop(this); }
  void OnPause(const State_AppPause& event) { told += event.Pause ? "pause " : "resume "; }
};

TEST_F(Starters, TheFirstOfAKindDrivesTheGame) {
  auto& first = SceneObject::Make("first").Add<Entry>();
  SceneObject::Make("second").Add<Entry>();
  // Two frames give two ticks, not four: the second Entry neither starts nor drives the state, and
  // only the first is left in the scenes.
  Frames(2);
  EXPECT_EQ(told, "first starts tick tick ");
  EXPECT_EQ(Entry::Instance(), &first);
  EXPECT_EQ(engine->scenes.All<Entry>().size(), 1u);
  told.clear();
  engine->scenes.TellPause(true);
  engine->scenes.TellFocus(false);
  EXPECT_EQ(told, "pause blur ");
  // Fired before the string is emptied, so a save that it causes at once is not counted; the one
  // below belongs to quitting.
  EventManager::Fire(StateChanged{});
  told.clear();
  engine->scenes.TellQuit();
  EXPECT_EQ(told, "save ");
}

TEST_F(Starters, LockAllControls) {
  auto& starter = SceneObject::Make("entry").Add<Entry>();
  for (bool locked : {true, false}) {
    locked ? starter.LockAllControls() : starter.UnlockAllControls();
    EXPECT_EQ(starter.IsControlsLocked(), locked);
    EXPECT_EQ(engine->events.enabled, !locked);
  }
}

TEST_F(Starters, ASingletonIsFoundBeforeItWasEverActive) {
  EXPECT_EQ(Reception::Instance(), nullptr);
  File("scenes/Hotel.xml",
       "<scene><object name='lobby' active='false'><object name='desk'><Reception/></object></object></scene>");
  engine->scenes.LoadAlone("Hotel");
  Frames(2);
  Reception* desk = Reception::Instance();
  ASSERT_NE(desk, nullptr);
  EXPECT_EQ(told, "set up ");
  // Init has run although a parent was inactive, and activating that parent must not run it again.
  engine->scenes.FindObject("lobby", engine::Inactive::Include)->SetActive(true);
  EXPECT_EQ(told, "set up ") << "once";
  auto& newcomer = SceneObject::Make("desk").Add<Reception>();
  EXPECT_EQ(Reception::Instance(), &newcomer);
  // Taking the complaint is also what keeps the fixture from failing the test over it.
  EXPECT_EQ(TakeComplaints(), "An instance of Reception was already created\n");
}

}  // namespace
}  // namespace Corvane
