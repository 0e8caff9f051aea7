/*
 * Sets up a small playable hotel for tests that run whole levels. The constructor fills the test's
 * folder with links to the game's content and with a few order files of its own. Begin then puts
 * up the HUD, writes and copies the hotel and hands over to Play, which swaps in the wanted goals
 * and starts the level. Until and Wait move time on in small steps while servants and guests act.
 * The hotel pointer is null before Begin, so whatever is looked up by path needs Begin first, and
 * directorFields must be changed before it too.
 */
#pragma once

#include <functional>

#include "engine/draw/camera.h"
#include "engine/scene/template.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/stage_ui.h"
#include "level/items/item_heap.h"
#include "level/rooms/suite.h"
#include "level/staff/selector.h"
#include "level/staff/servant.h"
#include "support/player_test.h"

namespace Corvane {

/// A level in a very small hotel: a reception, two suites, a heap of linen and one of juice, a bellboy and a hostess.
/// People and suites are the game's own. Nobody comes unless a test calls for somebody.
class LevelTest : public PlayerTest {
 protected:
  // The game's content is linked folder by folder instead of being copied, and the fixture's own
  // XML files go beside the links under bare names. A test that needs a content folder not listed
  // here has to link it itself.
  LevelTest() {
    for (std::string shared :
         {"/rigs", "/people", "/guests", "/stays", "/items", "/orders", "/rooms", "/stations", "/furniture", "/hotels",
          "/upgrades", "/sounds", "/hud", "/ui", "/windows", "/boosters", "/terms"})
      std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
    std::filesystem::create_symlink(HOTEL_CONTENT "/sorting-layers.xml", folder + "/sorting-layers.xml");
    engine->localization.Load();
    RegisterGameTypes(engine->types);
    engine::SceneObject& eye = engine::SceneObject::Make("MainCamera");
    eye.tag = "MainCamera";
    eye.Add<engine::Camera>();
    engine::SceneObject::Make("UICanvas").Add<engine::Canvas>();
    File("check-in.xml",
         R"(<MoveInAsset servant="Hostess" config="20 20 20" rewardConfig="6 5 4" likesRewardConfig="3 2 1"
      behaviorAsset="orders/routines/reception" correctSuiteType="sea">
      <suites><entry key="garden" value="10 8 5"/><entry key="sea" value="20 16 10"/></suites></MoveInAsset>)");
    File("check-out.xml", R"(<MoveInAsset servant="Hostess" config="20 20 20" rewardConfig="6 5 4" moveOut="true"
      likesRewardConfig="3 2 1" behaviorAsset="orders/routines/reception"/>)");
    File("juice.xml", R"(<OrderItemAsset itemType="juice" config="20 20 20" rewardConfig="9 6 3"
      likesRewardConfig="3 2 1" behaviorAsset="orders/routines/delivery"/>)");
    // The tree of the L01 director in WriteHotel. It waits for an event called never, so the tree
    // sends nobody and the test decides who comes.
    File("idle.xml", "<tree><WaitForEvent eventName='never'/></tree>");
  }

  /// More than anybody earns in a test.
  static constexpr const char* AnyGoal = "<score><gold>5000</gold></score><time_limit>1000</time_limit>";

  /// Builds the hotel, with what a test adds to it, and begins a level with these goals.
  void Begin(const std::string& goals = AnyGoal, const std::string& more = {}) {
    engine::Camera& camera = engine::SceneObject::Make("UICamera").Add<engine::Camera>();
    // The stage is copied inactive so that its canvas and StageUI both have their camera before
    // Show(true).
    engine::SceneObject& display = engine->assets.Load<engine::Template>("hud/stage")->CopyInactive();
    display.Get<engine::Canvas>()->worldCamera = camera;
    display.Get<StageUI>()->UICamera = camera;
    StageUI::Instance()->Show(true);
    // The order matters: the file has to exist before the template is loaded by its name, and the
    // copy has to exist before Object or At can find anything.
    WriteHotel();
    hotel = &engine->assets.Load<engine::Template>("hotel")->Copy();
    HotelConfig::Instance()->hasteWhileCalm = 1;
    // The addition is wrapped in one object, More, so it may hold several children and also
    // components that sit on More itself. It is a root of its own, hence not within reach of At or
    // Object, which search below the hotel.
    if (!more.empty()) {
      File("more.xml", "<object name='More'>" + more + "</object>");
      engine->assets.Load<engine::Template>("more")->Copy();
    }
    Frames(2);
    Play(goals);
  }
  // Starts a level in a hotel that already stands: Begin ends with it, and a test can call it
  // again after Reset. The goals become the children of a level element whose director_name is the
  // L01 that WriteHotel places under Directors. They overwrite the info of the level that the
  // progress stands at, so no other level is touched.
  void Play(const std::string& goals = AnyGoal) {
    pugi::xml_document document;
    document.load_string(("<level director_name='L01'>" + goals + "</level>").c_str());
    *ConfsController::Instance()->FindLevelInfo(Progress().LevelId()) = LevelInfo().Load(document.first_child());
    // Has to come after the level info is replaced, so that the objectives are made from the new
    // goals, and before Prepare.
    ObjectivesController::Reload();
    ASSERT_TRUE(Level().Prepare());
    Frames(2);
    Level().BeginLevel();
    // Both heaps have three places, A to C, so this fills them. Only the linen is declared full at
    // the start; without this line a test would have to wait for juice.
    for (const char* heap : {"Linen", "Juice"}) At<ItemHeap>(heap).SetCount(3);
  }
  /// As the game does between two levels.
  void Reset() {
    Level().Reset();
    EventManager::Fire(Level_Reset{});
  }

  /// Somebody comes through the door, to live by the tasks.
  Guest& Come(const std::string& tasks, const std::string& who = "people/guest") {
    // The counter gives each guest a file of its own, so several guests in one test can live by
    // different tasks.
    const std::string name = "life" + std::to_string(++lives);
    File(name + ".xml", "<tree><variable name='suite' type='object'/><variable name='trainerPoint' type='object'/>" +
                            tasks + "</tree>");
    // The person stays inactive until the place and the tree are set, so that nothing runs with
    // the tree that the template brings along.
    engine::SceneObject& person = engine->assets.Load<engine::Template>(who)->CopyInactive();
    person.SetPosition({0, 50});
    engine::BehaviorTree::Find(person, "Logic")->SetTree(engine->assets.Load<engine::TreeAsset>(name));
    person.SetActive(true);
    return *person.Get<Guest>();
  }
  /// Lets time pass until it is so; false when it takes longer.
  bool Until(const std::function<bool()>& so, float seconds = 30) {
    // The condition is asked before each step of 0.05 seconds, so one that already holds costs no
    // time; 30 seconds are about 600 steps. It is asked once more for the result, so it runs twice
    // when it succeeds and should have no side effects.
    for (; seconds > 0 && !so(); seconds -= 0.05f) Frames(1, 0.05), state->Update();
    return so();
  }
  // Gives Until a condition that cannot hold, so the whole time passes.
  void Wait(float seconds) {
    Until([] { return false; }, seconds);
  }

  static LevelController& Level() { return *LevelController::Instance(); }
  engine::SceneObject& Object(const char* path) { return *hotel->Find(path); }
  template <class T>
  T& At(const char* path) {
    return *Object(path).Get<T>();
  }
  /// One that the test has added.
  template <class T = Interactable>
  T& Station(const std::string& name) {
    // Inactive objects are searched too, and the first match by name wins. A name that is not
    // there throws, which ends the test with that name as the message.
    for (T* one : engine->scenes.All<T>(engine::Inactive::Include))
      if (one->Object().Name() == name) return *one;
    throw std::invalid_argument(name);
  }
  void Tap(const char* path) { At<Interactable>(path).Invoke(); }
  void Choose(const char* suite) {
    // Goes straight to the suite's selector, without the input queue, so unlike Touch it does not
    // depend on what lies in front.
    engine::PointerEvent event;
    At<Suite>(suite).Selector()->OnPointerDown(event);
  }
  /// A real tap on the hotel, which lands on what lies in front.
  void Touch(engine::Vec2 place) {
    // Press and release each get a frame of their own. The place is counted from the point 960,
    // 540, so {0, 0} is sent as 960, 540 and {100, 0} as 1060, 540.
    for (auto kind : {engine::InputEvent::Kind::Press, engine::InputEvent::Kind::Release}) {
      engine->input.Add({.kind = kind, .position = place + engine::Vec2(960, 540)});
      Frames(1);
    }
  }
  Servant& Bellboy() { return At<Servant>("Bellboy"); }
  Servant& Hostess() { return At<Servant>("Hostess"); }
  // A guest who has no order yet is in no state, so the answer is false and not a null access.
  static bool Is(const Guest& guest, Order::State state) { return guest.order && guest.order->GetState() == state; }

  engine::SceneObject* hotel = nullptr;
  std::string directorFields = "lastOrders='6'";  ///< What the level's director is given.

 private:
  void WriteHotel() {
    // The raw string is closed inside the LevelDirector tag to let directorFields in as
    // attributes, and opened again right behind them.
    File("hotel.xml", R"(<object name="Level">
      <WalkArea points="-2000 -600  2000 -600  2000 600  -2000 600"/>
      <HotelConfigHolder config="hotels/Seaside/config"/>
      <LevelController levelContainer="Directors"/>
      <object name="Door" position="-300 0"><Waypoint tag="guest-spawn"/><Waypoint tag="guest-exit"/><Waypoint tag="guest-way-home"/></object>
      <object name="BellboyTasks"><TaskQueue servantRole="Bellboy" markerTemplate="hud/task-marker"/></object>
      <object name="HostessTasks"><TaskQueue servantRole="Hostess"/></object>
      <object name="Directors">
        <object name="L01" active="false"><LevelDirector )" +
                          directorFields + R"(/><BehaviorTree tree="idle" runsByItself="false"/></object>
      </object>
      <object name="Desk">
        <ReceptionDesk servantRole="Hostess" guestPoint="First" servantPoint="Post" targetPosition="Post"/>
        <GuestQueue seats="First Second" LeavingFirst="true"/><Waypoint tag="MoveInReception"/><Waypoint tag="MoveOutReception"/>
        <object name="First" position="100 0"/><object name="Second" position="200 0"/>
        <object name="Post" position="-100 0"/>
      </object>
      <object name="Garden" template="rooms/suite" position="600 0"/>
      <object name="Sea" template="rooms/sea-suite" position="1100 0"/>
      <object name="Linen" position="300 -200">
        <ItemHeap itemType="linen" items="A B C" fullAtStart="true"/><object name="A"/><object name="B"/><object name="C"/>
      </object>
      <object name="Juice" position="400 -200">
        <ItemHeap itemType="juice" items="A B C"/><object name="A"/><object name="B"/><object name="C"/>
      </object>
      <object name="Hostess" template="people/servant" position="-100 0"><Servant role="Hostess"/></object>
      <object name="Bellboy" template="people/servant" position="300 -250"/>
    </object>)");
  }

  int lives = 0;
};

}  // namespace Corvane
