/*
 * Runs push notifications through the whole game's state, from planning to what the player sees
 * and what analytics hears. Time is simulated: a test lets frames pass, then reads the journals
 * that the engine writes into the test's folder. NotificationsTest goes through the game's own
 * NotificationController, while PlansTest feeds a scheduler of its own and looks at the plan
 * before anything is shown. Hours and seconds in the expected texts count from noon of the first
 * day.
 */
#include "services/notifications/notification_controller.h"

#include "engine/base/text.h"
#include "engine/scene/template.h"
#include "engine/system/atomic_file.h"
#include "engine/text/localization.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "game_types.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/consent/gdpr.h"
#include "services/notifications/notification_button.h"
#include "services/notifications/notifications_permission_window.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "services/orvis/notifications/orvis_notification_manager.h"
#include "start/project_installer.h"
#include "streak/win_streak_controller.h"
#include "support/engine_test.h"
#include "support/texts_fit.h"
#include "upgrades/upgrade_shop.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using namespace std::chrono_literals;

/// The whole game's state at noon, an hour east of Greenwich.
class NotificationsTest : public engine::EngineTest {
 protected:
  // Eleven o'clock UTC with an offset of 3600 seconds is noon for the player. Shown() subtracts
  // this very moment as a number, so the two must change together.
  NotificationsTest() : EngineTest(HOTEL_CONTENT) {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 6 / 1) + 11h, 3600);
    RegisterGameTypes(engine->types);
    InstallBindings(engine->services);
    GameState::TryCreate();
  }

  void GoTo(int level) { ProgressController::Instance()->DebugSetLevel({0, 0, level}); }
  static NotificationController& Notifications() { return *NotificationController::Instance(); }
  // Work that the game spreads over several updates, such as making the channels, needs a count
  // above one to be finished.
  void Update(int count) {
    for (; count > 0; --count) {
      GameState::Instance()->Update();
      Frames(1);
    }
  }
  /// What the journal says, without the seconds since 1970 up to noon.
  std::string Shown() const {
    std::string all;
    const std::string journal = engine::ReadFile(folder + "/player/notifications.txt");
    // A line starts with ten digits of seconds, at which stol() stops and after which substr(10)
    // goes on. With 1780311610 in front, the line comes out as "10" and its text.
    for (std::string_view line : engine::Split(journal, '\n'))
      if (!line.empty())
        all += std::to_string(std::stol(std::string(line)) - 1780311600) + std::string(line.substr(10)) + "\n";
    return all;
  }
  /// The events of that name, as the engine's service hears them.
  std::string Told(const std::string& part) const {
    std::string all;
    const std::string journal = engine::ReadFile(folder + "/player/analytics.txt");
    // Seven characters are "Engine ", so the name of the event stays at the front: "push_recieved
    // id=lives".
    for (std::string_view line : engine::Split(journal, '\n'))
      if (line.starts_with("Engine push") && line.find(part) != line.npos) all += std::string(line.substr(7)) + "\n";
    return all;
  }
  static std::string Channels() {
    std::string all;
    for (const auto& channel : Orvis::OrvisNotificationManager::getInstance().getNotificationChannels())
      all += channel.Id + "=" + channel.Name + " ";
    return all;
  }
};

TEST_F(NotificationsTest, ChosenOnesShowTenSecondsApart) {
  // The unknown id is passed over and takes no place in the row: "income" comes at 30 seconds, not
  // at 40.
  Notifications().SendDebugNotifications({"lives", "unknown", "daily_bonus", "income"});
  Frames(9, 1);
  EXPECT_EQ(Shown(), "");
  Frames(25, 1);
  EXPECT_EQ(Shown(),
            "10 All hearts are back: The next guests may come!\n"
            "20 A present for you: Today's little surprise lies at the reception.\n"
            "30 The till is full: Your hotel has earned some coins for you.\n");
  EXPECT_EQ(Told("push_recieved"), "push_recieved id=lives\npush_recieved id=daily_bonus\npush_recieved id=income\n");

  // Due in ten seconds, but the focus event comes first. The twenty seconds run past that moment,
  // and the count of "lives" stays at one.
  Notifications().SendDebugNotifications({"lives"});
  EventManager::Fire(State_AppFocus{true});  // The player is back, and need not be told.
  Frames(20, 1);
  EXPECT_EQ(Told("lives"), "push_recieved id=lives\n");

  auto& center = Orvis::OrvisNotificationCenter::getInstance();
  center.disableOrvisNotifications();
  EXPECT_FALSE(center.isOrvisNotificationsEnabled(Orvis::OrvisNotificationsType::Local));
  // Sent while notifications are off. Its time passes before they are on again, and the second
  // wait shows that it is not made up for later.
  Notifications().SendDebugNotifications({"lives"});
  Frames(20, 1);
  center.enableOrvisNotifications();
  Frames(20, 1);
  EXPECT_EQ(Told("lives"), "push_recieved id=lives\n");
}

TEST_F(NotificationsTest, EveryDeliveryHasItsWords) {
  // An item added to this shop needs a text under its own name, or this fails and prints the name.
  const UpgradeShop& shop = *engine->assets.Load<UpgradeShop>("hotels/Seaside/upgrades");
  for (const auto* item : shop.Items())
    EXPECT_TRUE(engine->localization.Translate("Notifications/Delivery/" + shop.Name() + "/" + item->Name))
        << item->Name;
}

TEST_F(NotificationsTest, ChannelsSpeakThePlayersLanguage) {
  engine->localization.SetLanguage("de");
  EventManager::Fire(Settings_LanguageChange{});
  // One update has made just the first channel; the other four are there after ten more.
  Update(1);
  EXPECT_EQ(Channels(), "Delivery=Lieferungen ");
  Update(10);
  EXPECT_EQ(Channels(), "Delivery=Lieferungen Events=Ereignisse FelixRosa=Grüße Lives=Herzen Rewards=Geschenke ");
  Notifications().Reset();
  EXPECT_EQ(Channels(), "");
}

TEST_F(NotificationsTest, TheSwitchTellsEveryoneOnce) {
  // Expects a word for each real change: on to on is silent, then "off", a second off is silent,
  // then "on".
  struct {
    void Hear(const Notification_Switch& event) { heard += event.Enabled ? "on " : "off "; }
    std::string heard;
  } ear;
  EventManager::Subscribe(&ear, &decltype(ear)::Hear);
  EXPECT_TRUE(Notifications().IsUpdatePermissionRequired());
  Notifications().SetPushEnabled(true);
  Notifications().SetPushEnabled(false);
  Notifications().SetPushEnabled(false);
  EXPECT_EQ(Told("push_disabled"), "push_disabled region=0 level=0-0-000\n");
  // A missing attribute would read as true, so false shows that the switch was really saved.
  EXPECT_EQ(GameState::Instance()
                ->GenerateStateXmlDoc()
                ->select_node("root/notification")
                .node()
                .attribute("enable_push")
                .as_bool(true),
            false);
  Notifications().SetPushEnabled(true);  // The device shows none, which answers the question.
  EXPECT_FALSE(Notifications().IsUpdatePermissionRequired());
  EXPECT_EQ(ear.heard, "off on ");
  // The subscription holds the address of a local object, which must not be called once the test
  // has returned.
  EventManager::Drop(&ear);
}

TEST_F(NotificationsTest, ThePlayerIsAskedAtCertainLevels) {
  // The answer has to come during the call, for the local variable is returned right after it. A
  // callback that is not called counts as no.
  const auto wanted = [] {
    bool answer = false;
    Notifications().IsPermissionRequired([&](bool value) { answer = value; });
    return answer;
  };
  Notifications().SetDeviceNotificationsEnabled(true);
  EXPECT_FALSE(wanted());
  // Levels count from zero here. The check follows the move, and the question stands until it is
  // marked as asked; level 11, the twelfth, raises it anew.
  GoTo(3);  // The next one is the fourth.
  Notifications().CheckPermissionRequired();
  EXPECT_TRUE(wanted());
  Notifications().SetLevelPermissionRequested();
  EXPECT_FALSE(wanted());
  GoTo(11);
  Notifications().CheckPermissionRequired();
  EXPECT_TRUE(wanted());
}

TEST_F(NotificationsTest, TheWindowAndTheButtonAsk) {
  GDPR::SetPolicyState(PolicyStateType::Accepted);
  engine->scenes.LoadAlone("EntryPoint");
  // Loading takes an unknown number of frames, so this stops at the first one that has the menu
  // and gives up after 600.
  for (int i = 0; i < 600 && !engine->scenes.FindObject("StartMenu"); ++i) Frames(1);
  WindowManager::ShowWindow<NotificationsPermissionWindow>();
  Frames(60);
  engine::SceneObject* window = engine->scenes.FindObject("PushesConfirmWindow");
  // The test must end here without a window, since the lines below use it as a parent.
  ASSERT_NE(window, nullptr);
  engine::ExpectTextsFit(*engine, "NotificationsPermissionWindow");

  const auto click = [](engine::SceneObject& object) { object.Get<engine::Button>()->click.Invoke(object); };
  // Copied into the open window. Its click turns push off, as push was on; then the switch is set
  // from code, and the button has to follow without a click.
  engine::SceneObject& button = engine->assets.Load<engine::Template>("menus/notification-button")->Copy(window);
  click(button);
  EXPECT_FALSE(Notifications().PushEnabled());
  Notifications().SetPushEnabled(true);
  EXPECT_TRUE(button.Get<NotificationButton>()->IsOn());

  click(*window->Find("Content/ConfirmButton"));
  Frames(90);
  EXPECT_EQ(Told("response"), "push_dialogue_response result=True\n");
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
}

/// Planned by hand, at hours after noon.
class PlansTest : public NotificationsTest {
 protected:
  // Hours may be fractions and are cut to whole seconds. The id must be one of the configured
  // ones, as its entry is used unchecked.
  void Plan(const char* id, double hours) {
    const auto& all = Notifications().PushNotificationsConfigs().DataSet()->NotificationsDictionary();
    scheduler.ScheduleConfiguredNotification(*all.At(id), engine::UtcNow() + std::chrono::seconds(int(hours * 3600)));
  }
  // Preparing also uses up the plan, so a second call without new plans gives an empty text. Hours
  // are cut off, not rounded: 4 hours 59 minutes print as 4.
  std::string Prepared() {
    std::string all;
    for (const ScheduledNotificationData& planned : scheduler.PrepareScheduledNotifications())
      all += planned.pushNotificationData->id + "@" +
             std::to_string(
                 std::chrono::duration_cast<std::chrono::hours>(planned.scheduleTime - engine::UtcNow()).count()) +
             " ";
    return all;
  }

  NotificationScheduler scheduler{engine->services.Share<NotificationScheduler::Configs>()};
};

// Hours from noon decide the day. 15 is three at night and moves to 21, nine in the morning; 49
// and 50 fall on the third day and both stay, in order of time; 400 is beyond the 168 hours of a
// week and goes.
TEST_F(PlansTest, FewAreLeftOfADay) {
  const struct {
    std::vector<std::pair<const char*, double>> planned;
    const char* left;
    bool enabled = true;
  } cases[] = {
      {{{"income", 2}, {"remind", 1}}, "income@2 "},           // One that is optional …
      {{{"income", 2}, {"lives", 3}}, "lives@3 "},             // … unless there is something better.
      {{{"delivery", 2}}, "delivery@2 "},                      //
      {{{"delivery", 2}, {"delivery", 3}}, "deliveries@24 "},  // Both in one.
      {{{"lives", 15}}, "lives@21 "},                          // The player sleeps until nine.
      {{{"income", 50}, {"remind", 49}, {"lives", 400}},
       "remind@49 income@50 "},  // Later ones all stay, within a week.
      {{{"lives", 3}}, "", false},
  };
  for (const auto& [planned, left, enabled] : cases) {
    for (const auto& [id, hours] : planned) Plan(id, hours);
    // Set between planning and preparing, so a switch turned off late still empties the plan.
    scheduler.PushEnabled = enabled;
    EXPECT_EQ(Prepared(), left);
  }
  // The last case left it off, which would make the next expectations hold for the wrong reason.
  scheduler.PushEnabled = true;
  Plan("lives", 3);
  EXPECT_TRUE(scheduler.ScheduleNotifications().empty());
  EXPECT_EQ(Prepared(), "") << "each plan begins anew";
}

TEST_F(PlansTest, EachRuleKnowsItsTime) {
  GoTo(5);
  scheduler.ScheduleRegularNotification();
  scheduler.ScheduleDailyBonusNotifications();
  scheduler.ScheduleLivesNotification();  // None is missing.
  // 22 hours after noon is ten the next morning, and 48 is noon two days on.
  EXPECT_EQ(Prepared(), "daily_bonus@22 remind@48 ");
  // The first pair is spelt out because the bare braces after it take their type from it. 102 and
  // 150 hours both end at six in the evening, four and six days later.
  for (const auto& [level, plan] : {std::pair(4, ""), {5, "return_again@102 "}, {30, "return_regular_again@150 "}}) {
    GoTo(level);
    scheduler.SchedulePlayerReturnNotification();
    EXPECT_EQ(Prepared(), plan) << level;
  }
}

TEST_F(PlansTest, AWinStreakRemindsBeforeItEnds) {
  const std::pair<int, const char*> cases[] = {{30, ""}, {300, "win_streak@4 "}};
  for (const auto& [minutes, planned] : cases) {
    // Begun now, a streak of 300 minutes ends after five hours, and its reminder falls in the hour
    // before that. One of 30 minutes gets none.
    WinStreakState streak{{0, 0, 0}, std::make_shared<WinStreakConfig>(), StreakState::InProgress, engine::UtcNow()};
    streak.activeStreakConfig->timeMinutes = minutes;
    pugi::xml_document saved;
    streak.Save(saved.append_child("win_streak"));
    // The scheduler asks the game's controller about the streak, so the state gets there the way a
    // saved game does.
    WinStreakController::Instance()->Load(saved.first_child());
    scheduler.ScheduleWinStreakNotifications();
    EXPECT_EQ(Prepared(), planned);
  }
}

}  // namespace
}  // namespace Corvane
