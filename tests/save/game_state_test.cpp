/*
 * Tests how the game state is saved, reloaded, put aside and uploaded, with small controllers in
 * place of the real ones. Purse holds a number and can be made to fail in Load, Save or Update;
 * Later merely keeps the XML it was given. Changes are marked through ChangeState, written by
 * Update or SaveInstant and read back after Restart. Events that reach the listeners are collected
 * in one shared string, which the tests compare as a whole, so order and repetition count too.
 */
#include "save/game_state.h"

#include <thread>

#include "engine/base/services.h"
#include "engine/system/atomic_file.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "save/keeper.h"
#include "start/common_starter.h"
#include "support/engine_test.h"
#include "support/full_disk.h"

namespace Corvane {
namespace {

// Shared by Purse and the fixture, and global, so the fixture clears it before each test.
std::string told;

class Purse : public StateController<Purse> {
 public:
  using StateController::StateController;
  void Init() override {
    EventManager::Subscribe(this, &Purse::OnLevelOut);
    EventManager::Subscribe(this, &Purse::OnLevelEnd);
  }
  void Load(pugi::xml_node node) override {
    // Thrown before coins is assigned, so a failed load leaves the default of 5.
    if (std::string(node.attribute("coins").value()) == "spilled") throw std::runtime_error("coins everywhere");
    coins = node.attribute("coins").as_int();
  }
  void Save(pugi::xml_node element) override {
    element.append_attribute("coins") = coins;
    // Thrown only after the attribute was written, so a failed save leaves a half-made element
    // that must not reach the file.
    if (coins < 0) throw std::runtime_error("in debt");
  }
  void Update() override {
    if (onUpdate) onUpdate();
  }
  void OnLevelOut(const Level_Out&) { told += "out "; }
  void OnLevelEnd(const Level_End& event) {
    if (event.Win) Add(1);
  }
  // Add(0) changes no value but still marks the state as changed, which the tests use to force a
  // write.
  void Add(int more) {
    coins += more;
    ChangeState();
  }
  int coins = 5;
  std::function<void()> onUpdate;
};

/// Stands for a part of the game that is not there yet.
class Later : public Keeping<SController> {
  std::string debugName() const override { return "Later"; }
};

class Registry : public engine::EngineTest {
 protected:
  // Listeners are subscribed before the first state is made, so nothing that it reports is missed.
  Registry() {
    told.clear();
    EventManager::Subscribe(this, &Registry::OnSaveFailed);
    EventManager::Subscribe(this, &Registry::OnSaveLost);
    Restart();
  }
  ~Registry() override {
    EventManager::Drop(this);
    state.reset();
  }

  void Restart() {
    // The old state has to go first. Assigning alone would build the new one while the old one
    // still exists, and writes still under way would overlap with it.
    state.reset();
    state = std::make_unique<GameState>(std::vector<GameState::Entry>{
        {"later", [](GameState&) { return std::make_shared<Later>(); }},
        {"purse", [](GameState& owner) { return std::make_shared<Purse>(owner); }},
        {"after",
         [this](GameState&) { return breaks ? throw std::runtime_error("broken") : std::make_shared<Later>(); }},
    });
    state->Reload();
  }
  void Write(const char* xml) {
    XmlDocument document = std::make_unique<pugi::xml_document>();
    document->load_string(xml);
    ASSERT_TRUE(XmlUtils::SaveXmlDocument(document, "save.xml", false, false));
  }
  // A missing file gives "no file", while a missing node or attribute gives an empty string.
  std::string Saved(const char* path) {
    XmlDocument document = XmlUtils::LoadXmlDocumentFromSave("save.xml", true);
    return document ? document->select_node(path).attribute().value() : "no file";
  }

  /// How many former files were put aside.
  int Kept() const {
    const std::filesystem::directory_iterator files(engine->application.DataFolder());
    return int(std::count_if(begin(files), end(files), [](const auto& file) {
      return file.path().string().find("save.xml.kept-") != std::string::npos;
    }));
  }
  void OnSaveFailed(const State_SaveFailed&) { told += "failed "; }
  void OnSaveLost(const State_SaveLost&) { told += "lost "; }

  std::unique_ptr<GameState> state;
  // While this is set, the factory of the last entry throws, so a Reload fails before all
  // controllers are there.
  bool breaks = false;
};

TEST_F(Registry, WritesOnceAFrameAndReadsBack) {
  Purse::Instance()->Add(1);
  Purse::Instance()->Add(1);
  // Add writes nothing by itself: 5 + 1 + 1 is on the disk only after the state has been saved.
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
  // Marks a change so that the file is really written again. The attribute and the child of the
  // other controller must survive that.
  Purse::Instance()->Add(0);
  state->SaveInstant();
  EXPECT_EQ(Saved("root/later/@mood"), "good");
  EXPECT_EQ(Saved("root/later/cat/@name"), "Mo");
}

TEST_F(Registry, AControllerThatFailsCostsOnlyItself) {
  Write(R"(<root version="17"><later mood="good"/><purse coins="spilled"/><after all="well"/></root>)");
  Restart();
  EXPECT_EQ(Purse::Instance()->coins, 5);
  // The counter makes each message different. Still only "hole 1" is reported, so repeated
  // failures are held back by controller and not by text.
  Purse::Instance()->onUpdate = [holes = 0]() mutable { throw std::runtime_error("hole " + std::to_string(++holes)); };
  Purse::Instance()->Add(1);
  state->Update();
  state->Update();
  state->SaveInstant();
  EXPECT_EQ(Saved("root/after/@all"), "well");
  EXPECT_EQ(TakeComplaints(), "runtime_error: coins everywhere\nruntime_error: hole 1\n") << "each told once";
  Restart();
  EXPECT_EQ(Purse::Instance()->coins, 6) << "what is earned after a failure counts";
  EXPECT_EQ(Kept(), 1);
}

TEST_F(Registry, WhatNobodyTakesIsKeptAside) {
  // A misspelled name and a second element of the same name both hold data that no controller
  // takes. The file is put aside once; the second restart reads a complete one and adds no further
  // copy.
  for (const char* text : {R"(<root version="17"><purze coins="3"/></root>)",
                           R"(<root version="17"><purse coins="3"/><purse coins="4"/></root>)"}) {
    const int before = Kept();
    Write(text);
    Restart();
    Purse::Instance()->Add(1);
    EXPECT_TRUE(state->SaveInstant());
    Restart();
    EXPECT_EQ(Kept(), before + 1) << text;
  }
}

TEST_F(Registry, TellsThePlayerWhoseSaveCannotBeRead) {
  state->Update();
  EXPECT_EQ(told, "") << "a new player";
  // The temporary stream is closed at the end of this statement, so the text is in the file before
  // the restart reads it.
  std::ofstream(engine->application.DataFolder() / "save.xml") << "torn";
  for (int launch : {1, 2}) {
    Restart();
    state->Update();
    state->Update();
    // The string is not cleared between launches. On the second one it still holds a single "lost
    // ", because the save written in between can be read.
    EXPECT_EQ(told, "lost ") << launch;
    Purse::Instance()->Add(1);
    EXPECT_TRUE(state->SaveInstant());
  }
  EXPECT_EQ(Kept(), 1);
}

TEST_F(Registry, AControllerMayReplaceThemAllAndThenFail) {
  Purse::Instance()->onUpdate = [this] {
    // Replaces the very Purse whose onUpdate is running. The new one has no onUpdate, so the
    // second Update adds no complaint.
    state->Reload();
    throw std::runtime_error("lost");
  };
  state->Update();
  state->Update();
  EXPECT_EQ(TakeComplaints(), "runtime_error: lost\n");
}

TEST_F(Registry, AHalfMadeRebuildIsNeverSaved) {
  Purse::Instance()->Add(1);
  EXPECT_TRUE(state->SaveInstant());
  breaks = true;
  EXPECT_THROW(state->Reload(), std::runtime_error);
  // Even an announced change must not lead to a save now: the incomplete set of controllers would
  // overwrite the good file that holds 6.
  EventManager::Fire(StateChanged{});
  state->Update();
  EXPECT_FALSE(state->SaveInstant());
  EXPECT_EQ(Saved("root/purse/@coins"), "6");
}

/// A disk that takes longer than a frame.
struct SlowDisk : engine::FileCalls {
  // Takes over the file calls for as long as the object lives, so a test declares it before the
  // write it wants to slow down.
  SlowDisk() { Use(this); }
  ~SlowDisk() override { Use(nullptr); }
  File Create(const std::filesystem::path& path) override {
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    return FileCalls::Create(path);
  }
};

TEST_F(Registry, AnotherStateTakesThePlaceOfOneThatIsBeingWritten) {
  const SlowDisk disk;
  Purse::Instance()->Add(1);
  state->Update();
  Purse::Instance()->Add(1);
  // A write of 6 has begun and 7 is not saved yet. Neither may land on top of the 99, which the
  // restart below reads from the disk.
  EXPECT_TRUE(state->TakeState(XmlUtils::TextToXmlDocument(R"(<root version="17"><purse coins="99"/></root>)")));
  EXPECT_EQ(Purse::Instance()->coins, 99);
  Restart();
  EXPECT_EQ(Purse::Instance()->coins, 99);
  EXPECT_FALSE(state->TakeState(nullptr));
  EXPECT_EQ(Purse::Instance()->coins, 99);
}

TEST_F(Registry, AForcedUploadWaitsForTheNewestState) {
  const SlowDisk disk;
  std::string sent;
  Purse::Instance()->Add(1);
  EXPECT_TRUE(state->SaveInstant());
  Purse::Instance()->Add(1);
  state->SaveStateIfTime();
  // The second function notes what the file holds at the moment of the upload.
  state->cloud = {[] { return true; }, [&] { return sent = Saved("root/purse/@coins"), true; }};
  // Asks for the upload and, as a win, also makes Purse add a coin: 6 is saved, 7 is being written
  // and 8 is the newest. The upload has to wait until 8 is on the disk.
  EventManager::Fire(Level_End{true, false});
  for (int i = 0; i < 1000 && sent.empty(); ++i) {
    state->Update();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(sent, "8");
}

TEST_F(Registry, TellsOnceThatNothingCanBeSavedUntilItWorksAgain) {
  int logged = 0;
  engine->log.AddReceiver([&](const engine::LogMessage& message) { logged += message.text.ends_with("(full)"); });
  for (int time : {1, 2}) {
    Purse::Instance()->Add(1);
    {
      const engine::FullDisk disk;
      // Both calls must fail for this to pass, so two failed attempts are made, yet the player,
      // the complaints and the log each hear of one.
      EXPECT_FALSE(state->SaveInstant() || state->SaveInstant());
    }
    EXPECT_EQ(std::exchange(told, ""), "failed ");
    EXPECT_EQ(TakeComplaints(), "The game cannot be saved.\n");
    EXPECT_EQ(logged, time);
    // A save that works ends the outage, so the next round is reported afresh.
    EXPECT_TRUE(state->SaveInstant());
  }
  EXPECT_EQ(Saved("root/purse/@coins"), "7");
}

TEST_F(Registry, AControllerThatCannotSaveKeepsWhatItLastSaved) {
  Write(R"(<root version="17"><later mood="good"/><purse coins="3"/></root>)");
  Restart();
  // 4 is saved normally; the negative values make Save throw. The write as a whole still succeeds,
  // with the last good element in place of the failed one.
  for (int coins : {4, -1, -2}) {
    Purse::Instance()->coins = coins;
    Purse::Instance()->Add(0);
    EXPECT_TRUE(state->SaveInstant());
    EXPECT_EQ(Saved("root/purse/@coins"), "4");
    EXPECT_EQ(Saved("root/later/@mood"), "good");
  }
  const std::string complaint = "GameState.GenerateStateXmlDoc() Error: in debt\n";
  // Unlike failures in Update, each failed save is reported.
  EXPECT_EQ(TakeComplaints(), complaint + complaint);
}

TEST_F(Registry, EndsTheGameWhenItCannotBeMade) {
  state.reset();
  engine->services.Bind<GameState>([] {
    // The only entry fails with an ordinary runtime_error, which has to come out of the starter as
    // CannotGoOn.
    return std::make_shared<GameState>(std::vector<GameState::Entry>{
        {"confs", [](GameState&) -> std::shared_ptr<SController> { throw std::runtime_error("No configuration."); }}});
  });
  engine->types.Add<DefaultSceneStarter>();
  engine::SceneObject& starter = engine::SceneObject::Make("Starter");
  EXPECT_THROW(starter.Add<DefaultSceneStarter>(), engine::CannotGoOn) << "no guard on the way holds it up";
}

TEST_F(Registry, ReplacedControllersHearNothingMore) {
  state->Reload();
  // Three Purses have been made by now. Had the replaced ones stayed subscribed, "out " would be
  // told more than once.
  state->Reload();
  EventManager::Fire(Level_Out{});
  EXPECT_EQ(told, "out ");
}

TEST_F(Registry, UploadsWhenForcedAndThenWaits) {
  bool accepts = false;
  int asked = 0;
  // The comma counts the attempt first and then answers whether it was accepted.
  state->cloud = {[] { return true; }, [&] { return ++asked, accepts; }};
  Purse::Instance()->Add(1);
  state->SaveInstant();
  state->Update();
  EXPECT_EQ(asked, 1);
  accepts = true;
  state->Update();
  EXPECT_EQ(asked, 1) << "refused: once more, but not at once";
  // A lost level forces the upload without changing Purse, so the next one finds nothing new to
  // send.
  EventManager::Fire(Level_End{false, false});
  state->Update();
  EXPECT_EQ(asked, 2);
  EventManager::Fire(Level_End{false, false});
  state->Update();
  EXPECT_EQ(asked, 2) << "nothing new to send";
  // A waiting time measured against the later clock would hold uploads back for a day; going back
  // must not do that.
  engine->clock.Simulate(engine->clock.UtcNow() - std::chrono::days(1));
  Purse::Instance()->Add(1);
  state->SaveInstant();
  state->Update();
  EXPECT_EQ(asked, 3) << "the clock was set back";
}

}  // namespace
}  // namespace Corvane
