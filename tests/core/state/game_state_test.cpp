/*
 * Runs GameState over a short list of controllers and checks what reaches save.xml and what comes
 * back from it. Purse, the controller that can be made to fail, stands between two Keepers, so
 * that a fault in the middle shows whether its neighbours still load and save. Registry builds the
 * state and loads it in Restart(); a test then changes Purse, calls Update() or SaveInstant(), and
 * reads single attributes from the file. Everything said aloud is collected by the engine fixture
 * and compared through TakeComplaints().
 */
#include "core/state/game_state.h"

#include "core/state/keeper.h"
#include "engine/base/services.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

std::string told;

// A controller whose failures are chosen from outside: the word "spilled" breaks Load, a negative
// sum breaks Save, and the flag breaks Update.
class Purse : public StateController<Purse> {
 public:
  using StateController::StateController;
  void Init() override { EventManager::Subscribe(this, &Purse::OnLevelOut); }
  void Load(pugi::xml_node node) override {
    // Thrown before coins is assigned, so a failed load leaves the initial 5 in place.
    if (std::string(node.attribute("coins").value()) == "spilled") throw std::runtime_error("coins everywhere");
    coins = node.attribute("coins").as_int();
  }
  void Save(pugi::xml_node element) override {
    element.append_attribute("coins") = coins;
    // The attribute is already appended here, so a failed save leaves a half-made element behind,
    // and the tests can tell whether it gets into the file.
    if (coins < 0) throw std::runtime_error("in debt");
  }
  void Update() override {
    // The number counts the failing calls: a second one would be told as "hole 2".
    if (fails) throw std::runtime_error("hole " + std::to_string(++holes));
  }
  void OnLevelOut(const Level_Out&) { told += "out "; }
  void Add(int more) {
    coins += more;
    ChangeState();
  }
  int coins = 5;
  bool fails = false;
  int holes = 0;
};

class Registry : public engine::EngineTest {
 protected:
  Registry() {
    told.clear();
    Restart();
  }
  ~Registry() override { state.reset(); }

  void Restart() {
    // The old state has to go first, since otherwise it would still be alive while make_unique
    // builds the new one.
    state.reset();
    state = std::make_unique<GameState>(std::vector<GameState::Entry>{
        {"later", [](GameState&) { return std::make_shared<Keeper>("later"); }},
        {"purse", [](GameState& owner) { return std::make_shared<Purse>(owner); }},
        {"after", [](GameState&) { return std::make_shared<Keeper>("after"); }},
    });
    state->Reload();
  }
  void Write(const char* xml) {
    XmlDocument document = std::make_unique<pugi::xml_document>();
    document->load_string(xml);
    ASSERT_TRUE(XmlUtils::SaveXmlDocument(document, "save.xml", false, false));
  }
  std::string Saved(const char* path) {
    XmlDocument document = XmlUtils::LoadXmlDocumentFromSave("save.xml", true);
    // A missing file gives "no file", while a missing node or attribute gives an empty string.
    return document ? document->select_node(path).attribute().value() : "no file";
  }

  std::unique_ptr<GameState> state;
};

TEST_F(Registry, WritesOnceAFrameAndReadsBack) {
  // Two additions to the initial 5 make 7, and neither writes a file by itself.
  Purse::Instance()->Add(1);
  Purse::Instance()->Add(1);
  EXPECT_EQ(Saved("root/purse/@coins"), "no file");
  state->Update();
  EXPECT_TRUE(state->SaveInstant());
  EXPECT_EQ(Saved("root/purse/@coins"), "7");
  Restart();
  EXPECT_EQ(Purse::Instance()->coins, 7);
}

TEST_F(Registry, KeepsWhatItDoesNotKnowYet) {
  Write(R"(<root version="17"><later mood="good"><cat name="Mo"/></later><purse coins="3"/></root>)");
  Restart();
  // Adding nothing leaves the coins alone but still reports a change through ChangeState().
  Purse::Instance()->Add(0);
  state->SaveInstant();
  EXPECT_EQ(Saved("root/later/@mood"), "good");
  EXPECT_EQ(Saved("root/later/cat/@name"), "Mo");
}

TEST_F(Registry, AControllerThatFailsCostsOnlyItself) {
  Write(R"(<root version="17"><later mood="good"/><purse coins="spilled"/><after all="well"/></root>)");
  Restart();
  EXPECT_EQ(Purse::Instance()->coins, 5);
  Purse::Instance()->fails = true;
  Purse::Instance()->Add(1);
  state->Update();
  state->Update();
  state->SaveInstant();
  EXPECT_EQ(Saved("root/purse/@coins"), "spilled") << "what could not be read is written back as it was";
  EXPECT_EQ(Saved("root/after/@all"), "well");
  EXPECT_EQ(TakeComplaints(), "runtime_error: coins everywhere\nruntime_error: hole 1\n") << "each told once";
}

TEST_F(Registry, AControllerThatCannotSaveKeepsWhatItLastSaved) {
  Write(R"(<root version="17"><later mood="good"/><purse coins="3"/></root>)");
  Restart();
  // The 4 is saved; -1 and -2 both throw in Save, so the file stays at 4 and two complaints are
  // left.
  for (int coins : {4, -1, -2}) {
    Purse::Instance()->coins = coins;
    Purse::Instance()->Add(0);
    EXPECT_TRUE(state->SaveInstant());
    EXPECT_EQ(Saved("root/purse/@coins"), "4");
    EXPECT_EQ(Saved("root/later/@mood"), "good");
  }
  const std::string complaint = "GameState.GenerateStateXmlDoc() Error: in debt\n";
  EXPECT_EQ(TakeComplaints(), complaint + complaint);
}

TEST_F(Registry, EndsTheGameWhenItCannotBeMade) {
  state.reset();
  engine->services.Bind<GameState>([] {
    return std::make_shared<GameState>(std::vector<GameState::Entry>{
        {"confs", [](GameState&) -> std::shared_ptr<SController> { throw std::runtime_error("No configuration."); }}});
  });
  GameState::TryCreate();
  EXPECT_TRUE(engine->application.Quitting());
  EXPECT_EQ(TakeComplaints(), "The game cannot start. No configuration.\n");
}

TEST_F(Registry, ReplacedControllersHearNothingMore) {
  // Restart() has already loaded once. A Purse left subscribed from an earlier load would add
  // another "out ".
  state->Reload();
  state->Reload();
  EventManager::Fire(Level_Out{});
  EXPECT_EQ(told, "out ");
}

TEST_F(Registry, UploadsWhenForcedAndThenWaits) {
  bool accepts = false;
  int asked = 0;
  // The second function counts how often it is asked, then answers with the current value of
  // accepts, which the test switches later.
  state->cloud = {[] { return true; }, [&] { return ++asked, accepts; }};
  Purse::Instance()->Add(1);
  state->SaveInstant();
  state->Update();
  EXPECT_EQ(asked, 1);
  accepts = true;
  state->Update();
  EXPECT_EQ(asked, 1) << "refused: once more, but not at once";
  EventManager::Fire(Level_End{true, false});
  EXPECT_EQ(asked, 2);
  EventManager::Fire(Level_End{true, false});
  EXPECT_EQ(asked, 2) << "nothing new to send";
}

}  // namespace
}  // namespace Corvane
