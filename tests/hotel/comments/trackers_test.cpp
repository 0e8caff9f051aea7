/*
 * Fires game events at progress trackers and checks after which of them a tracker is completed,
 * then how trackers are saved and how the comments waiting on them queue up. The fixture keeps the
 * player's level, which trackers ask for through GameAnswers, and a win moves it before the event
 * goes out. A tracker has to be enabled before the event that it should hear. The comment tests
 * build on the same fixture: a triggered comment enqueues itself, and the queue then hands
 * comments out by priority.
 */
#include <list>

#include "configuration/confs_holder.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "events/window_events.h"
#include "hotel/comments/progress_tracker_controller.h"
#include "hotel/comments/progress_tracker_serializer.h"
#include "hotel/comments/tracked_comment.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "support/quiet_test.h"
#include "windows/window_controller.h"

namespace Corvane {
namespace {

/// A player at the first level, of which the second one is hard.
class Trackers : public engine::EngineTest {
 protected:
  Trackers() {
    // Members are built before this body runs, so the complaints about the configuration are
    // already waiting to be taken.
    TakeComplaints();  // The configuration is a small one.
    GameAnswers::Get().currentLevel = [this] { return level; };
  }
  // The answer set in the constructor captures this fixture, so it must be replaced before the
  // fixture is gone.
  ~Trackers() override { GameAnswers::Get() = GameAnswers(); }

  static std::shared_ptr<IProgressTracker> Enabled(const std::string& xml) {
    auto tracker = ProgressTrackerSerializer::Load(Xml(xml.c_str()), LoadConfigs);
    tracker->OnEnable();
    return tracker;
  }
  /// (W)in, (L)ose, open the (M)enu, or forget what has been.
  void Do(char deed, IProgressTracker& tracker) {
    // A reset goes straight to the tracker; the other deeds reach it only as events.
    if (deed == 'R') return tracker.Reset();
    if (deed == 'M') return EventManager::Fire(Game_MainMenuControllerEnabled{});
    // The level moves first, so a tracker that hears of a win already finds the next level as the
    // current one. A loss leaves it where it was.
    if (deed == 'W') ++level.level;
    EventManager::Fire(Level_End{deed == 'W', false});
  }

  const ConfsHolder confs{
      Xml("<root><progress><region name='r'><location name='l'><chapters><chapter><levels>"
          "<level/><level is_hard='True'/><level/></levels></chapter></chapters></location>"
          "</region></progress></root>")};
  LevelId level;
};

// The mark at each place in complete tells whether the tracker is completed after the deed at that
// place. With a streak target of 3, the loss in WWLWWWLRW breaks the first streak at two, the
// sixth deed completes the second one, the next loss does not undo that, and the reset does.
TEST_F(Trackers, FollowWhatThePlayerDoes) {
  // Some rows rest on what is kept. Losses add up across a win, so LWLMWR completes at its second
  // win, unless the menu is set to forget them. Wins below min_level count too: in WWLWRWW the
  // third win reaches level 3 with more than two wins. With reset_wins off, a reset clears the
  // completion but not the count, so one more win is enough. The hard level has index 1, so it is
  // the second win that completes it, when the current level is already 2.
  const struct {
    std::string kind, state, deeds, complete;
  } cases[] = {
      {"WinStreakTracker", "streak_target='3'", "WWLWWWLRW", ".....xx.."},
      {"WinStreakTracker", "min_level='3'", "WWLW", "...x"},
      {"LoseStreakTracker", "target_streak='2'", "LWLLWR", "...xx."},
      {"LoseStreakTracker", "", "W", "x"},
      {"WinAfterLossesTracker", "losses_target='2'", "LWLMWR", "....x."},
      {"WinAfterLossesTracker", "losses_target='2' reset_losses_in_lobby='True'", "LMLWLLW", "......x"},
      {"SessionWinsTracker", "wins_target='2' min_level='3'", "WWLWRWW", "...x..x"},
      {"SessionWinsTracker", "wins_target='2' reset_wins='False'", "WWRW", ".x.x"},
      {"HardLevelCompletedTracker", "", "LWWLW", "..xx."},
      {"MenuOpenedTracker", "level_min='0-0-1' level_max='0-0-2'", "MWMRWWM", "..x...."},
  };
  for (const auto& [kind, state, deeds, complete] : cases) {
    // The cases share one fixture, so each has to start from the first level again.
    level = {};
    const auto tracker = Enabled("<t alias='" + kind + "'><state " + state + "/></t>");
    std::string seen;
    for (char deed : deeds) {
      Do(deed, *tracker);
      seen += tracker->IsCompleted() ? 'x' : '.';
    }
    EXPECT_EQ(seen, complete) << kind << ", " << state << ", " << deeds;
  }
}

// Tiers 0 and 3 lie just outside the range from 1 to 2, while 2 itself still counts. The second
// argument tells a gift at launch from a later one: on_launch='False' ignores the former, and the
// default ignores the latter.
TEST_F(Trackers, TellGiftsApart) {
  const auto atLaunch = Enabled("<t alias='DailyBonusReceivedTracker'><state tier_min='1' tier_max='2'/></t>");
  const auto later = Enabled("<t alias='DailyBonusReceivedTracker'><state tier_max='9' on_launch='False'/></t>");
  for (const int tier : {0, 3}) EventManager::Fire(DailyBonus::RewardReceived(tier, true));
  EXPECT_FALSE(atLaunch->IsCompleted() || later->IsCompleted());
  EventManager::Fire(DailyBonus::RewardReceived(2, false));
  EXPECT_FALSE(atLaunch->IsCompleted());
  EXPECT_TRUE(later->IsCompleted());
  EventManager::Fire(DailyBonus::RewardReceived(2, true));
  EXPECT_TRUE(atLaunch->IsCompleted());
}

// Keys are split at commas, trimmed, and found inside item names whatever the case, so 'Bed'
// matches "Beds". Matches count items and not keys: "bedroom" contains both 'bed' and 'room' but
// is one match, short of the two required. An excluded key outweighs a tracked one in the same
// name.
TEST_F(Trackers, TellUpgradesApart) {
  const struct {
    std::string state;
    std::vector<std::string> shown;
    bool complete;
  } cases[] = {
      {"", {"sofa"}, true},
      {"min_items='2'", {"sofa"}, false},
      {"max_items='1'", {"sofa", "beds"}, false},
      {"min_matches='1' tracked_keys='Bed, bar'", {"sofa", "Beds"}, true},
      {"min_matches='1' tracked_keys='bed' exclude_keys='small'", {"small_beds"}, false},
      {"min_matches='2' tracked_keys='bed, room'", {"bedroom", "sofa"}, false},
      {"min_matches='2' tracked_keys='bed, room'", {"beds", "room"}, true},
  };
  for (const auto& [state, shown, complete] : cases) {
    const auto tracker = Enabled("<t alias='UpgradeAnimShownTracker'><state " + state + "/></t>");
    EventManager::Fire(UpgradeAnimShown(shown));
    EXPECT_EQ(tracker->IsCompleted(), complete) << state;
  }
}

TEST_F(Trackers, SeeOneKindOfWindow) {
  const auto tracker = Enabled("<t alias='ShowWindowTracker'><state window_type='chestwindow'/></t>");
  auto& window = engine::SceneObject::Make("Window", nullptr, false).Add<WindowController>();
  // The wrong window comes first, while the tracker is still incomplete, so a false match would
  // show. The type in the configuration is matched without regard to case.
  for (const WindowType type : {WindowType::WinWindow, WindowType::ChestWindow}) {
    window.Type = type;
    EventManager::Fire(Window_Show{window});
    EXPECT_EQ(tracker->IsCompleted(), type == WindowType::ChestWindow);
  }
}

TEST_F(Trackers, NoticeWhoComesBack) {
  const std::string config = "<t alias='ReturnToGameTracker'><state target_time_hours='6'/></t>";
  const auto noon = std::chrono::sys_days(std::chrono::year(2026) / 6 / 1) + std::chrono::hours(12);
  engine->clock.Simulate(noon);
  Xml saved;
  // Saving at noon writes down the moment from which the absence is measured.
  Enabled(config)->Save(saved);
  for (const int hours : {5, 6}) {
    engine->clock.Simulate(noon + std::chrono::hours(hours));
    const auto tracker = Enabled(config);
    EXPECT_FALSE(tracker->IsCompleted());
    // Enabled loads with LoadConfigs only, so the flag has to change before the saved progress is
    // read. Loading alone then completes the tracker, with no event fired: five hours are too few,
    // and exactly six are enough.
    tracker->loadFlags = LoadProgress;
    tracker->Load(saved);
    EXPECT_EQ(tracker->IsCompleted(), hours == 6);
  }
}

TEST_F(Trackers, AreSavedWithWhatTheyLookFor) {
  const auto made = [](GameState& owner) { return std::make_shared<ProgressTrackerController>(owner); };
  GameState state({{"trackers", made}});
  state.Reload();
  auto& registry = *ProgressTrackerController::Instance();
  const char* saved =
      "<r><trackers><progressTracker alias=\"WinStreakTracker\" id=\"a\"><state is_completed=\"False\" "
      "is_failed=\"False\" streak=\"1\" streak_target=\"3\" min_level=\"0\"/></progressTracker></trackers></r>";
  registry.Load(Xml(saved));
  Xml again("<r/>");
  registry.Save(again);
  // The text has to come back unchanged, with the progress (streak) as well as the target
  // (streak_target), since both live in the same state node.
  EXPECT_EQ(Written(again), saved);

  // Broken entries are reported and skipped, so 'd' at the end is still loaded, even without a
  // state node. Unlike window types, aliases are matched by exact case; a number such as 42 passes
  // the parsing and fails only when a tracker is to be created.
  registry.Load(
      Xml("<r><trackers><t/><t id='b'/><t alias='4'/><t alias='42' id='c'/><t alias='winstreaktracker'/>"
          "<t alias='HardLevelCompletedTracker' id='d'/></trackers></r>"));
  EXPECT_TRUE(registry.TryGetTracker("d"));
  EXPECT_EQ(TakeComplaints(),
            "Attributes doesn't found!\nId doesn't found!\nState node doesn't found!\nTracker id doesn't found!\n"
            "Can't create progress tracker by alias: 42\nCan't parse tracker alias: winstreaktracker\n");
}

/// Comments that wait to be said, each after a window of its own.
class ReadyComments : public Trackers {
 protected:
  TrackedComment& Add(const std::string& attributes, const std::string& tracker) {
    // The shared expiration is set before Load, which leaves it alone when the entry has none of
    // its own.
    configs.emplace_back().expiration = 60;
    configs.back().Load(Xml(("<c reset_on_triggered='True' " + attributes + "><tracker_config alias='" + tracker +
                             "'><state target_streak='1'/></tracker_config></c>")
                                .c_str()));
    return comments.emplace_back(configs.back(), [this](TrackedComment& ready) { queue.Enqueue(ready); });
  }
  std::string Next() {
    const TrackedComment* next = queue.Dequeue();
    // An empty queue gives null, turned into an empty id here so that tests can compare it like
    // the others.
    return next ? next->Config.id : "";
  }

  // Lists, because growing must not move the elements: the queue and the callers of Add hold
  // references to them.
  std::list<TrackedCommentConfig> configs;
  std::list<TrackedComment> comments;
  ReadyCommentsQueue queue;
};

// One win triggers all six. Equal priorities come in the order they were added, and those in the
// reset_list of 'big' do not come at all, though 9 outranks 3, whether added before it or after.
TEST_F(ReadyComments, ComeByImportanceAndCancelOthers) {
  Add("id='small' priority='1'", "WinStreakTracker");
  Add("id='first' priority='2'", "WinStreakTracker");
  Add("id='second' priority='2'", "WinStreakTracker");
  Add("id='cancelled' priority='9'", "WinStreakTracker");
  Add("id='big' priority='3' reset_list='cancelled, late'", "WinStreakTracker");
  Add("id='late' priority='9'", "WinStreakTracker");
  EventManager::Fire(Level_End{true, false});
  for (const char* id : {"big", "first", "second", "small", ""}) EXPECT_EQ(Next(), id);
}

TEST_F(ReadyComments, ComeAgainAfterOneThatWasNeverSaid) {
  Add("id='win'", "WinStreakTracker");
  EventManager::Fire(Level_End{true, false});
  queue.Clear();
  EXPECT_EQ(Next(), "");
  EventManager::Fire(Level_End{true, false});
  // 700 frames of 0.1 seconds make 70, past the expiration of 60. Being dropped, by Clear or by
  // age, must not keep a comment from being triggered by the next win.
  Frames(700, 0.1);
  EXPECT_EQ(Next(), "") << "it is out of date";
  EventManager::Fire(Level_End{true, false});
  EXPECT_EQ(Next(), "win");
}

}  // namespace
}  // namespace Corvane
