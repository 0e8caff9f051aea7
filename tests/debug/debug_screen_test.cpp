/*
 * Drives the debug screen of the real game by simulated taps and keys, and checks that its
 * controls have the effect they promise. A table of rows is worked through in order, with Reach()
 * opening the screen and the right tab, Tap() touching the control and Write() filling a field.
 * The controls that load the hotel or belong to a level have tests of their own, and a last pass
 * over the screen finds controls without a row. The remaining tests cover players who are not
 * testers, and several switches or button calls within one frame.
 */
#include "debug/debug_screen.h"

#include <set>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "bot/auto_bot.h"
#include "configuration/confs_controller.h"
#include "configuration/tester.h"
#include "debug/debug_stage.h"
#include "engine/system/atomic_file.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/camera/camera_input_manager.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "menu/settings/settings_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/logs/logs_controller.h"
#include "services/notifications/notification_controller.h"
#include "shop/holidays/holidays_manager.h"
#include "streak/win_streak_controller.h"
#include "support/real_game_test.h"
#include "upgrades/upgrades_controller.h"
#include "windows/pause_controller.h"

namespace Corvane {
namespace {

using engine::Inactive;
using engine::SceneObject;
using engine::Selectable;

/// What a tester has on the smallest screen.
class DebugScreenTest : public RealGameTest {
 protected:
  DebugScreenTest() { engine->window.Resize(1024, 600); }

  // Both steps are needed: NobodyElseHasAnyOfIt switches the cheats on without counting as a
  // tester, and gets no debug screen.
  void BeTester() {
    CountAsTester("Mia");
    engine->services.Find<SettingsController>().SetCheats(true);
    EnterHotel();
    Frames(30);
  }
  void BeginLevel(int level) {
    ProgressController::Instance()->DebugSetLevel({0, 0, level});
    GameController::Instance()->StartLevel();
    // Loading takes a varying number of frames, so this waits for as many as 1200 and leaves the
    // verdict to the assertion below.
    for (int i = 0; i < 1200 && !LevelController::Playing(); ++i) Frames(1);
    ASSERT_TRUE(LevelController::Playing());
  }

  /// By finger, which has to reach it.
  void Tap(const Selectable& control) {
    // The ray goes through the centre of the control and may hit a child, such as a label, which
    // counts as the control. Anything else in front of it fails the test, even if the tap itself
    // would still be delivered.
    const SceneObject& object = control.Object();
    const engine::RaycastHit hit = engine->events.Raycast(object.InterfaceRectangle()->WorldBounds().Center());
    EXPECT_TRUE(hit && hit.object->IsWithin(object))
        << object.Path() << " is covered by " << (hit ? hit.object->Path() : "nothing that can be touched");
    // Noted before the tap, because the tap may destroy the object and its path with it.
    tapped.insert(object.Path());
    TapOnce(object);
    Frames(1);
  }
  /// The first one there or below.
  Selectable& ControlAt(const std::string& path) {
    // Inactive objects are included because a control on a closed tab has to be found before
    // Reach() can open that tab. The path may also name a row, in which case the first control
    // inside it is taken.
    SceneObject* object = engine->scenes.FindObject(path, Inactive::Include);
    auto* control = object ? object->InChildren<Selectable>(Inactive::Include) : nullptr;
    if (!control) throw std::runtime_error("there is no control " + path);
    return *control;
  }
  /// Opens the panels and, if need be, the tab that the control is on.
  void Reach(const Selectable& control) {
    // The button that opens the screen differs between a level and the hotel.
    if (!DebugScreen::IsOpen())
      Tap(ControlAt(LevelController::Playing() ? "DebugScreen/Level/PanelButton" : "DebugScreen/MenuButton"));
    EXPECT_TRUE(DebugScreen::IsOpen());
    const SceneObject* panel = &control.Object();
    // Climbs to the panel that holds the control, known by a parent "Content" under a "Frame".
    // Both names are compared because scroll views have a "Content" too: from
    // Notifications/List/View/Content/lives the climb passes the inner one, which lies under
    // "View", and stops at Notifications.
    while (panel &&
           (!panel->Parent() || panel->Parent()->Name() != "Content" || panel->Parent()->Parent()->Name() != "Frame"))
      panel = panel->Parent();
    // Controls outside the panels, such as the closing button of the frame, end the climb with
    // null and need no tab.
    if (!panel || panel->Active()) return;
    // A tab bears the same name as its panel.
    Tap(ControlAt("Tabs/" + panel->Name()));
    EXPECT_TRUE(panel->Active());
    Frames(10);
  }

  /// In place of what stands there.
  void Write(const std::string& text) {
    // Gives each key event a frame of its own, so that presses and releases are handled one after
    // another.
    const auto key = [&](engine::Key key, bool down) {
      using enum engine::InputEvent::Kind;
      engine->input.Add({.kind = down ? KeyDown : KeyUp, .key = key});
      Frames(1);
    };
    // Control with A selects the old text, so that the text event replaces it instead of adding to
    // it. Enter then ends the writing.
    key(engine::Key::Control, true);
    key(engine::Key::A, true);
    key(engine::Key::A, false);
    key(engine::Key::Control, false);
    engine->input.Add({.kind = engine::InputEvent::Kind::Text, .text = text});
    key(engine::Key::Enter, true);
    key(engine::Key::Enter, false);
  }

  std::set<std::string> tapped;
};

// Controls and effects

/// In the state that those before it have left.
struct Control {
  std::string path;
  // Called again and again while waiting, so it should only look and change nothing.
  std::function<bool()> effect;  ///< True once the control was tapped, and not before.
  std::string written{};         ///< Into a field.
  // Runs once the control is in reach and before the effect is first checked, to set up a state in
  // which the effect does not hold yet.
  std::function<void()> before{};
};

template <class T>
T& PartOf(const std::string& path) {
  // The object and its part have to exist, as both pointers are followed unchecked.
  return *engine::Scenes::Get().FindObject(path, Inactive::Include)->Get<T>();
}
std::function<bool()> Is(const std::string& path) {
  // Looks without Inactive::Include, unlike PartOf().
  return [path] { return engine::Scenes::Get().FindObject(path) != nullptr; };
}
/// Of a list, the last option.
std::function<bool()> Chosen(const std::string& path) {
  // The path is captured by value, because the function is kept in a table and called long after
  // the argument is gone.
  return [path] {
    const auto& list = PartOf<engine::Dropdown>(path);
    // With four options the last has index 3. This matches the test, which picks the last item of
    // an opened list.
    return list.Value() == int(list.Options().size()) - 1;
  };
}
std::function<bool()> Written(const std::string& path, const std::string& text) {
  return [=] { return PartOf<engine::InputField>(path).Value() == text; };
}
/// The makers hear of it.
std::function<bool()> Reported(const std::string& text) {
  return [text] {
    // Read from disk at each call, so a report written a few frames after the tap is still found.
    return engine::ReadFile(engine::Application::Get().DataFolder() / "crash-report.txt").find(text) !=
           std::string::npos;
  };
}
std::function<bool()> HasBoosters(BoosterName name, int count) {
  return [=] { return BoostersController::Instance()->GetBoosterCount(name) == count; };
}
bool IsImmortal() { return BuffController::Instance()->IsBuffActive(BuffName::Immortality); }
int Coins() { return BalanceController::Instance()->Coins(); }
int Crystals() { return BalanceController::Instance()->Cryst(); }
NotificationController& Notifications() { return *NotificationController::Instance(); }
// The rows compare the resulting number and not the typed text, since the two can differ: a 0
// written into MinHard is expected to become 0.01.
const CameraConfig& Zoom() { return BoundedCamera::Instance()->Config(); }
CameraInputManager& Hands() { return *BoundedCamera::Instance()->InputManager(); }
// The bot is absent until it is switched on, and an empty state stands in for it, so a row can be
// checked before that without following a null pointer.
ConfigState Bot() { return AutoBot::Instance() ? AutoBot::Instance()->GetConfigState() : ConfigState(); }

// The version of the texts just before they are loaded again. The row waits for a higher one, as
// the number itself is not known beforehand.
int textsBefore = 0;
bool IsUnderWay(const std::string& upgrade) {
  return ProgressController::Instance()->Upgrades()->GetUpgradeData(upgrade)->Timer.isActive;
}
// Starts a delivery that takes time, so that the upgrade is under way when the row begins and the
// button has something to finish.
void OrderUpgrade() {
  UpgradesController& upgrades = *ProgressController::Instance()->Upgrades();
  upgrades.PushAutoUnlocks(false, false);
  // The delivery time keeps the timer running; with none, the upgrade might be done before the
  // button is tapped.
  upgrades.RaiseTier("reception_desk", {.DeliveryTime = 60});
}
// Moves the player to the level at which the first configured streak starts, makes the streak
// available and only then starts it. The row is then expected to bring the time left down to 10
// seconds or less.
void BeginStreak() {
  const auto& streaks = ConfsController::Instance()->regions[0].locations[0].winStreakConfigs;
  ProgressController::Instance()->DebugSetLevel({0, 0, streaks[0].startLevel});
  WinStreakController::Instance()->SetStreakStartAvailableDebug();
  WinStreakController::Instance()->StartStreak();
}

/// A new panel adds its rows here, and what loads the hotel anew to the list below.
const std::vector<Control> InMenu{
    {"Money/Gold/Amount", Written("Money/Gold/Amount", "50"), "50"},
    {"Money/Gold/Add", [] { return Coins() == 150; }},
    {"Money/Crystals/Amount", Written("Money/Crystals/Amount", "5"), "5"},
    {"Money/Crystals/Add", [] { return Crystals() == 6; }},

    {"General/DeviceId", [] { return PartOf<engine::InputField>("General/DeviceId").Writing(); }},
    {"Player/Money/Coins", [] { return Coins() == 1150; }},
    {"Player/Money/Crystals", [] { return Crystals() == 31; }},
    {"Player/Boosters/All", HasBoosters(BoosterName::SuperStaff, 10)},
    {"Player/Immortal/Yes", &IsImmortal},
    {"Player/Immortal/No", [] { return !IsImmortal(); }},
    {"Player/Lives/Lose", [] { return LivesController::Instance()->Lives() == 4; }},
    {"Player/Lives/Items", Is("Player/SetItems")},
    {"Player/SetItems/Item", Chosen("Player/SetItems/Item")},
    {"Player/SetItems/Amount", Written("Player/SetItems/Amount", "7"), "7"},
    {"Player/SetItems/Set", HasBoosters(BoosterName::Rocket, 7)},
    {"Levels/Days/Days", Written("Levels/Days/Days", "2"), "2"},
    {"Levels/Hours/Hours", Written("Levels/Hours/Hours", "1.5"), "1.5"},
    {"Levels/Region", Chosen("Levels/Region")},
    {"Levels/Location", Chosen("Levels/Location")},
    {"Levels/Level", Chosen("Levels/Level")},
    {"Levels/Row/Deliver", [] { return !IsUnderWay("reception_desk"); }, "", &OrderUpgrade},
    {"Levels/Row/Streak", [] { return WinStreakController::Instance()->StreakTimeLeft().Sec() <= 10; }, "",
     &BeginStreak},
    {"Game/Halloween", [] { return engine::Services::Get().Find<HolidaysManager>().GetHoliday("vote_us"); }},
    {"Game/Timers", [] { return TesterView::ShowDebugTimers; }},
    {"Game/Langs", [] { return TesterView::ShowAllLangs; }},
    {"Game/Logs", [] { return LogsController::Instance()->IsLogsEnabled(); }},
    {"Game/FullLogs", [] { return LogsController::Instance()->Platform().ShowStackTrace; }},
    {"Game/Row/Texts", [] { return engine::Localization::Get().Version() > textsBefore; }, "",
     [] { textsBefore = engine::Localization::Get().Version(); }},

    {"Camera/Settings/Zoom/MinHard", [] { return Zoom().minHardZoom == 0.01f; }, "0"},
    {"Camera/Settings/Zoom/MinSoft", [] { return Zoom().minSoftZoom == 1.1f; }, "1.1"},
    {"Camera/Settings/Zoom/MaxSoft", [] { return Zoom().maxSoftZoom == 3; }, "3"},
    {"Camera/Settings/Zoom/MaxHard", [] { return Zoom().maxHardZoom == 3.5f; }, "3.5"},
    {"Camera/Settings/Hands/Speed", [] { return Hands().zoomSpeedTouch == 2; }, "2"},
    {"Camera/Settings/Hands/Inertia", [] { return Hands().inertiaResistance == 5; }, "5"},

    {"Reporter/Log", Reported("Hello direct log!")},
    {"Reporter/Exception", Reported("Hello direct exception!")},
    {"Crashes/Log/Log", Reported("Hello Log!")},
    {"Crashes/Log/Error", Reported("Hello LogError!")},
    {"Crashes/Log/Exception", Reported("Hello LogException!")},
    {"Crashes/Fault/Throw", Reported("Hello exception!")},

    {"Notifications/Side/Plans", [] { return Notifications().EnableScheduleLogs(); }},
    {"Notifications/Side/Sent", [] { return Notifications().EnableSendLogs(); }},
    {"Notifications/List/View/Content/lives", [] { return PartOf<engine::Toggle>("Content/lives/Toggle").IsOn(); }},
    {"Notifications/Side/Send", Reported("notificationId=lives")},
    {"Notifications/Side/Allow", [] { return !Notifications().IsUpdatePermissionRequired(); }},

    {"Play/Enable", &InstanceProvider::IsOn},
    {"Play/Journal", [] { return Bot().LoggerEnabled; }},
    {"Play/Finish", [] { return Bot().AutoFinishEnabled; }},
    {"Play/FinishLevel", [] { return Bot().AutoFinishLevel == 30; }, "30"},
    {"Taps/Speed", [] { return Bot().TargetTimeScale == 2; }, "2"},
    {"Taps/Reaction", [] { return Bot().ReactionSpeed == 0.5f; }, "0.5"},
    {"Taps/Losses", [] { return Bot().LossesForBooster == 3; }, "3"},
    {"Taps/Upgrades", [] { return Bot().JournalUpgradesMode == JournalUpgradesMode::Hardcore; }},
    {"Day/Sessions", [] { return Bot().SessionEmulationEnabled; }},
    {"Day/Wins", [] { return Bot().SessionsSchedule.WinsPerSession == 4; }, "4"},
    {"Day/PerDay", [] { return Bot().SessionsSchedule.SessionsPerDay == 5; }, "5"},
    {"Day/Pause", [] { return Bot().SessionsSchedule.HoursBetweenSessions == 6; }, "6"},
    {"Day/Sleep", [] { return Bot().SessionsSchedule.SleepHours == 7; }, "7"},
    {"Play/Enable", [] { return !InstanceProvider::IsOn(); }},

    {"RemoteValues/Mode", Chosen("RemoteValues/Mode")},
    {"Player/Adverts", Reported("Advertisements: app key")},

    {"Player/Boosters/Tokens", Is("ChestWindow")},
    {"Frame/XButton", [] { return !DebugScreen::IsOpen(); }},
};

/// From wherever the tester is.
constexpr const char* LoadsHotel[] = {"Levels/Go", "Levels/Days/PlusDays", "Levels/Hours/PlusHours",
                                      "Game/Row/Restart"};
/// Those of a level, and what ends the game: `tests/scripts/reset.txt` begins it again.
constexpr const char* Elsewhere[] = {"Level/PanelButton", "Level/WinBtn", "Level/LoseBtn", "Game/Reset"};

// The rows share one running game and build on each other: the coins reach 150 in the Money panel
// and 1150 with the later button, and the crystals go from 6 to 31. Play/Enable comes twice, first
// to switch the bot on for the rows between and then to switch it off. Moving a row can therefore
// break those after it.
TEST_F(DebugScreenTest, EveryControlDoesWhatItSays) {
  BeTester();
  for (const Control& row : InMenu) {
    SCOPED_TRACE(row.path);
    Selectable& control = ControlAt(row.path);
    Reach(control);
    // Comes after Reach(), which may take many frames to open a tab and could let a prepared state
    // run on.
    if (row.before) row.before();
    auto* list = control.Get<engine::Dropdown>();
    // Makes sure that the tap causes the effect. Lists are excused, because one with a single
    // option shows its last option from the start.
    EXPECT_TRUE(list || !row.effect()) << "before";
    Tap(control);
    // Rows without text are finished by the tap alone.
    if (!row.written.empty()) Write(row.written);
    if (list) {
      // Stops here if the list stayed closed, since back() on an empty set of items would be
      // undefined.
      ASSERT_TRUE(list->IsOpen());
      list->Object().AllInChildren<engine::DropdownItem>().back()->Invoke();
    }
    Frames(1);
    // Some effects need time, such as a window that opens or a report that is written. The loop
    // ends as soon as the effect is there, and after 120 frames at the latest.
    for (int i = 0; i < 120 && !row.effect(); ++i) Frames(1);
    EXPECT_TRUE(row.effect());
  }
  // Just three of the rows may complain. The plain logs and the reports sent directly are looked
  // for in the report file instead.
  EXPECT_EQ(TakeComplaints(), "Hello LogError!\nruntime_error: Hello LogException!\nruntime_error: Hello exception!\n");

  // These count as tapped because they are used elsewhere. ControlAt() throws if one of them no
  // longer exists, so the lists cannot fall behind unnoticed.
  for (const char* control : LoadsHotel) tapped.insert(ControlAt(control).Object().Path());
  for (const char* control : Elsewhere) tapped.insert(ControlAt(control).Object().Path());
  // Catches a new control that nobody gave a row. What lies inside a scroll view is left out.
  for (const Selectable* control : DebugScreen::Instance()->Object().AllInChildren<Selectable>(Inactive::Include))
    if (!control->InParents<engine::ScrollView>(Inactive::Include))
      EXPECT_TRUE(tapped.contains(control->Object().Path())) << control->Object().Path() << " has no row";
}

TEST_F(DebugScreenTest, ALevelIsWonOrLostAtOnce) {
  BeTester();
  // Each round plays level 0 and returns to the hotel, from which the next round begins.
  for (const auto& [button, window] : {std::pair("LoseBtn", "RetryLevelWindow"), {"WinBtn", "WinWindow"}}) {
    BeginLevel(0);
    Frames(200);  // It begins with a lesson.
    Tap(ControlAt(button));
    WaitFor(window);
    EnterHotel();
  }
}

// Tries each button that loads the hotel from four places: the menu, a level, its pause window and
// a lesson. The last two matter most, as they hold the game in a special state that must not
// outlast the loading.
TEST_F(DebugScreenTest, TheHotelIsLoadedAnewFromAnywhere) {
  BeTester();
  const std::pair<const char*, std::function<void()>> places[] = {
      {"menu", [] {}},
      {"level", [this] { BeginLevel(1); }},
      {"pause",
       [this] {
         BeginLevel(1);
         Frames(500);
         engine->input.Add({.kind = engine::InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
         engine->input.Add({.kind = engine::InputEvent::Kind::KeyUp, .key = engine::Key::Escape});
         Opened("PauseWindow");
       }},
      {"lesson",
       [this] {
         BeginLevel(0);
         WaitFor("TutorScreen/Talker");
       }},
  };
  for (const char* control : LoadsHotel)
    for (const auto& [place, go] : places) {
      SCOPED_TRACE(control + std::string(" in the ") + place);
      go();
      // The reference turns false when the object is destroyed. Waiting for that tells the old
      // hotel from the new one, which has an object of the same name.
      const engine::Ref<SceneObject> hotel = engine->scenes.FindObject("GameController");
      Reach(ControlAt(control));
      Tap(ControlAt(control));
      for (int i = 0; i < 600 && hotel; ++i) Frames(1);
      ASSERT_FALSE(hotel);
      // Compared as a string, since comparing two char pointers would compare addresses. This
      // button leads back to the start menu, so the hotel has to be entered by hand.
      if (control == std::string("Game/Row/Restart")) {
        WaitFor("StartMenu");
        EnterHotel();
      }
      WaitFor("MainMenu");
      Frames(30);
      // Leaving from a pause or a lesson must not leave the new hotel paused, slowed down or deaf
      // to touches.
      EXPECT_FALSE(PauseController::Instance()->IsPaused());
      EXPECT_EQ(engine->clock.Scale(), 1);
      EXPECT_TRUE(engine->events.enabled);
    }
}

TEST_F(DebugScreenTest, NobodyElseHasAnyOfIt) {
  // Cheats are on, but the player was not counted as a tester, and that alone has to keep the
  // debug objects out, in the hotel as well as in a level.
  engine->services.Find<SettingsController>().SetCheats(true);
  EnterHotel();
  EXPECT_EQ(engine->scenes.FindObject("DebugScreen", Inactive::Include), nullptr);
  BeginLevel(0);
  EXPECT_EQ(DebugScreen::Instance(), nullptr);
  EXPECT_EQ(engine->scenes.First<DebugStage>(Inactive::Include), nullptr);
  // Saving and loading again stands for the next start of the game, in which the setting is
  // expected to be off.
  GameState::Instance()->SaveInstant();
  GameState::Instance()->Reload();
  EXPECT_FALSE(engine->services.Find<SettingsController>().Cheats()) << "in the next run";
}

TEST_F(DebugScreenTest, TwoTapsInOneFrameBothCount) {
  BeTester();
  Reach(ControlAt("Play/Enable"));
  // All three switches happen before the next frame. The last one counts, so the bot has to exist
  // afterwards.
  for (bool on : {true, false, true}) PartOf<engine::Toggle>("Play/Enable/Toggle").SetOn(on);
  Frames(1);
  EXPECT_TRUE(AutoBot::Instance());
  // Off and on again within one frame must likewise end with a bot.
  for (bool on : {false, true}) PartOf<engine::Toggle>("Play/Enable/Toggle").SetOn(on);
  Frames(1);
  EXPECT_TRUE(AutoBot::Instance());
  // The bot is switched off so that it does not play along in the rest of the test.
  InstanceProvider::SwitchOff();

  // The days are more than any calendar has.
  PartOf<engine::InputField>("Levels/Days/Days").SetValue("2147483647");
  // The number of days is the largest a 32-bit int can hold. Both buttons are then invoked in the
  // same frame, so two requests to load the hotel meet, and one working hotel has to come of it.
  for (const char* button : {"Levels/Days/PlusDays", "Levels/Go"}) PartOf<engine::Button>(button).Invoke();
  const engine::Ref<SceneObject> hotel = engine->scenes.FindObject("GameController");
  for (int i = 0; i < 60 && hotel; ++i) Frames(1);
  ASSERT_FALSE(hotel);
  WaitFor("MainMenu");
}

}  // namespace
}  // namespace Corvane
