/*
 * Checks which scene comes up when the game scene is loaded, and that the menu comes where no
 * hotel can be shown. The fixture writes a tiny game to files: three locations whose hotel scenes
 * list variants, and a game scene with an inactive menu. The variant tests set reachability and
 * the remote value first, then let frames pass and look for the scene that was loaded. The chosen
 * variant and the answers about reached levels are static state, so the fixture resets both when
 * it goes.
 */
#include "level/flow/game_controller.h"

#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "hotel/scene_variant_selector.h"
#include "menu/hide_before_level.h"
#include "menu/prompts/rate_us_controller.h"
#include "menu/prompts/vote_us_controller.h"
#include "platform/firebase.h"
#include "player/progress/progress_controller.h"
#include "support/engine_test.h"
#include "values/game_answers.h"

namespace Corvane {
namespace {

using enum ABTestManager::ABtestVariant;

/// Answers when the test says so.
class SlowRemoteConfig : public FirebaseRemoteConfig {
 public:
  void SetDefaults(std::map<std::string, std::string>, std::function<void()> done) override { done(); }
  // Keeps the callback instead of calling it, so a fetch stays open until the test calls it. A
  // second fetch would overwrite the first callback.
  void Fetch(std::function<void(bool)> done) override { answer = std::move(done); }
  void Activate() override {}
  std::string GetString(const std::string&) const override { return value; }

  // Empty as long as nobody has fetched, which is how the tests see whether the remote
  // configuration was asked at all.
  std::function<void(bool)> answer;
  std::string value = "new";
};

/// Three locations; the second one lacks a variant.
class SceneFlow : public engine::EngineTest {
 protected:
  SceneFlow()
      : state({{"confs", [](GameState& owner) { return std::make_shared<ConfsController>(owner); }},
               {"progress", [](GameState& owner) { return std::make_shared<ProgressController>(owner); }}}) {
    RegisterGameTypes(engine->types);
    engine->services.Bind<FirebaseRemoteConfig>(remote);
    engine->services.Bind<RateUsController>([this] { return std::make_shared<RateUsController>(holidays); });
    engine->services.Bind<VoteUsController>([this] { return std::make_shared<VoteUsController>(holidays); });
    // The choice is static, so one left over from earlier would decide the first scene here.
    SceneVariantSelector::SetCurrentSceneData(std::nullopt);
    std::string locations;
    for (std::string name : {"First", "Second", "Third"}) {
      locations += "<location name='" + name + "'><chapters><chapter cycled='True'/></chapters></location>";
      std::string variants = "<entry key='old' scene='" + name + "Old'/><entry key='odd' scene='" + name + "Odd'/>";
      // Without this entry no scene of Second belongs to Variant_B, so whoever has that variant
      // must be given another one there.
      if (name != "Second") variants += "<entry key='new' scene='" + name + "New' variant='Variant_B'/>";
      File("hotels/" + name + "/hotel.xml", "<scene><object name='selector'><SceneVariantSelector><scenes>" + variants +
                                                "</scenes></SceneVariantSelector></object></scene>");
      for (const char* look : {"Old", "Odd", "New"}) File("scenes/" + name + look + ".xml", "<scene/>");
    }
    File("scenes/GameScene.xml", R"(<scene><object name="game"><GameController/></object>
      <object name="menu" active="false"><MainMenuController/></object></scene>)");
    File("Configs/Confs.xml",
         "<root><progress><region name='Coast'>" + locations + "</region></progress>" +
             "<locks><lock name='shop' level='3'/><lock name='MainMenu' level='3'/></locks></root>");
    state.Reload();
    TakeComplaints();  // The configuration is a small one.
  }
  ~SceneFlow() override {
    SceneVariantSelector::SetCurrentSceneData(std::nullopt);
    // A test may put in a lambda that refers to its own local variables, and that must not outlive
    // the test.
    GameAnswers::Get() = GameAnswers();
  }

  // Each frame lasts a tenth of a second, so 20 frames are two seconds.
  void Play(int frames) {
    engine->scenes.LoadAlone("GameScene");
    Frames(frames, 0.1);
  }
  void Visit(int location) { ProgressController::Instance()->SetCurrentLocation(0, location, true); }
  // The scene alone is not enough. The menu, which starts inactive in the game scene, has to be
  // found as well.
  bool Loaded(const char* scene) { return engine->scenes.Find(scene) && engine->scenes.FindObject("menu"); }

  std::shared_ptr<SlowRemoteConfig> remote = std::make_shared<SlowRemoteConfig>();
  HolidaysManager holidays;
  GameState state;
};

TEST_F(SceneFlow, ChoosesAVariantOnceAndKeepsItWhereItCan) {
  engine->application.SetReachability(engine::Reachability::None);
  Play(20);
  EXPECT_TRUE(Loaded("FirstNew")) << "offline: by the value in force, without waiting";
  EXPECT_FALSE(remote->answer);
  EXPECT_EQ(engine->scenes.Find("hotels/First/hotel"), nullptr);
  // From here on a fetch would be possible, so an answer that stays empty shows that the first
  // choice is kept. ThirdNew after SecondOld shows that the makeshift did not replace it.
  engine->application.SetReachability(engine::Reachability::Lan);
  Visit(1);
  Play(20);
  EXPECT_TRUE(Loaded("SecondOld")) << "it has no other";
  Visit(2);
  Play(20);
  EXPECT_TRUE(Loaded("ThirdNew"));
  EXPECT_FALSE(remote->answer) << "never asked again";
}

TEST_F(SceneFlow, TheSceneNamedByTheRemoteValueWinsOverOthersOfItsVariant) {
  engine->application.SetReachability(engine::Reachability::None);
  // Neither "old" nor "odd" names a variant, and "old" is listed first. Going by the variant alone
  // would bring FirstOld.
  remote->value = "odd";
  // The second round starts with the choice that the first one stored, and must come to the same
  // scene.
  for (int time : {1, 2}) {
    Play(20);
    EXPECT_TRUE(Loaded("FirstOdd")) << "time " << time;
  }
}

TEST_F(SceneFlow, DoesNotWaitForeverForTheVariant) {
  engine->application.SetReachability(engine::Reachability::Lan);
  // After 9.5 seconds the open fetch still holds the scene back. After 12.5 seconds it has been
  // loaded by the value in force, so the patience ends somewhere between.
  Play(95);
  EXPECT_FALSE(Loaded("FirstNew"));
  Frames(30, 0.1);
  EXPECT_TRUE(Loaded("FirstNew"));
  remote->value = "old";
  // The answer comes after the scene was chosen. It may no longer change the variant, although the
  // value is now "old".
  remote->answer(true);
  EXPECT_EQ(SceneVariantSelector::CurrentSceneData()->Variant, Variant_B) << "too late";
}

TEST_F(SceneFlow, WithoutAHotelThereIsStillTheMenu) {
  // The configuration has a single region, so this leaves no location that can be played.
  for (LocationInfo& location : ConfsController::Instance()->regions[0].locations) location.wip = true;
  Play(20);
  EXPECT_NE(engine->scenes.FindObject("menu"), nullptr);
  EXPECT_EQ(TakeComplaints(), "the configuration has no location that can be played\n");
}

TEST_F(SceneFlow, ALockedMenuComesWhereThereIsNoLevelToPlay) {
  // No level counts as reached, so the lock "MainMenu" of the configuration holds.
  GameAnswers::Get().isLevelReached = [](const LevelId&, bool) { return false; };
  engine->application.SetReachability(engine::Reachability::None);
  Play(20);
  EXPECT_NE(engine->scenes.FindObject("menu"), nullptr);
}

TEST_F(SceneFlow, HidesWhatALockOfTheConfigurationKeepsBack) {
  bool reached = false;
  GameAnswers::Get().isLevelReached = [&](const LevelId&, bool) { return reached; };
  // Only "shop" has a lock in the configuration. An id without one, such as "bank", hides nothing.
  File("scenes/Shop.xml", R"(<scene><object name="shop"><HideBeforeLevel lockId="shop"/></object>
    <object name="bank"><HideBeforeLevel lockId="bank"/></object></scene>)");
  engine->scenes.LoadAlone("Shop");
  Frames(3);
  EXPECT_NE(engine->scenes.FindObject("bank"), nullptr);
  // The first event must leave the shop hidden, the second must bring it back, so a hidden object
  // still has to hear of completed levels.
  for (bool now : {false, true}) {
    reached = now;
    EventManager::Fire(Level_Complete{});
    EXPECT_EQ(engine->scenes.FindObject("shop") != nullptr, now);
  }
}

}  // namespace
}  // namespace Corvane
