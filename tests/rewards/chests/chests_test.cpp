/*
 * Drives the reward windows of the running game frame by frame and checks what they show and what
 * they pay. The fixture enters the hotel and pauses the menu's activities, so that the tests
 * choose which window comes up. A test shows a window, waits for it through Until and reads its
 * texts; where a reward is taken, the button is pressed twice with no frame in between, so the
 * window itself has to ignore the second press.
 */
#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "engine/ui/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "menu/loc_switch_window.h"
#include "menu/main_menu_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/chests/chest_reward_place_holder.h"
#include "rewards/chests/chest_window.h"
#include "rewards/daily_bonus/daily_bonus_window.h"
#include "rewards/player_return/player_return_controller.h"
#include "rewards/player_return/player_return_finish_window.h"
#include "rewards/player_return/player_return_progress_window.h"
#include "rewards/player_return/player_return_start_window.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// The windows of the real game that hand out rewards.
class Chests : public RealGameTest {
 protected:
  Chests() {
    EnterHotel();
    MainMenuController::Instance()->PauseActivities = true;
  }

  // Runs one frame at a time, 1500 at the most, so a window that never comes ends in a failed
  // check and not in a hang. The condition is asked once more in the assertion: one with side
  // effects, like the tap in Open, acts again after it has held.
  template <class Condition>
  void Until(Condition met) {
    for (int i = 0; i < 1500 && !met(); ++i) Frames(1);
    ASSERT_TRUE(met());
  }
  /// A chest with that bundle, opened in spite of all impatience.
  ChestWindow& Open(const std::function<void(RewardContent&)>& fill) {
    auto content = std::make_shared<RewardContent>();
    fill(*content);
    // The shared bundle is captured by value, so the callback holds its own reference to it. The
    // last argument of Initialize is what the tests count payments by.
    WindowManager::ShowWindow<ChestWindow>([&, content](ChestWindow& window) {
      window.Initialize(engine->assets.Load<engine::Template>("chests/chest"), content, [this] { ++paid; });
      window.Show();
    });
    Until([&] { return engine->scenes.First<ChestWindow>(); });
    ChestWindow& window = *engine->scenes.First<ChestWindow>();
    engine::PointerEvent tap;
    // The comma taps first and then asks, so the chest is tapped again on every round until it
    // reports that it was opened.
    Until([&] { return window.OnPointerClick(tap), window.OpenedOnce(); });
    return window;
  }
  static std::string Read(const ChestWindow& window, size_t slot, const char* label) {
    return window.Placeholders()[slot]->Object().Find(label)->Get<engine::Text>()->Shown();
  }

  int paid = 0;
};

TEST_F(Chests, CountTokensIntoBoostersAndPayOnce) {
  BoostersController::Instance()->AddTokens(BoosterName::SuperStaff, 7, {"test"});
  ChestWindow& window = Open([](RewardContent& content) {
    content.SetToken(BoosterName::SuperStaff, 15);
    content.SetToken(BoosterName::Rocket, 0);
    // In seconds: 26 hours are shown as "1 d 2 h" in the second slot.
    content.content["immortality"] = 26 * 3600;
    content.content["coins"] = 40;
  });
  ASSERT_EQ(window.Placeholders().size(), 3u) << "no tokens are no reward";
  // The bar starts from the 7 tokens owned before the chest. With the 15 from the chest that makes
  // 22, which at ten a booster leaves the "2/10" read after the animation.
  EXPECT_EQ(Read(window, 0, "Fly/Token/Bar/Text"), "7/10");
  EXPECT_EQ(Read(window, 1, "Fly/Icon/Count"), "1 d 2 h");
  Until([&] { return window.GetBtnEnabled(); });
  Frames(60);
  EXPECT_EQ(Read(window, 0, "Fly/Token/Bar/Text"), "2/10") << "two boosters, and two tokens are left";
  engine::ExpectTextsFit(*engine, "ChestWindow");
  engine::Button& get = *window.GetBtnTransform()->Get<engine::Button>();
  get.Invoke();
  get.Invoke();
  Until([&] { return !engine->scenes.First<ChestWindow>(); });
  EXPECT_EQ(paid, 1);
}

TEST_F(Chests, TellOfTheDaysInEveryLanguage) {
  WindowManager::ShowWindow<DailyBonusWindow>();
  Until([&] { return engine->scenes.First<DailyBonusWindow>(); });
  Frames(120);
  engine::ExpectTextsFit(*engine, "DailyBonusWindow");
}

TEST_F(Chests, AreTakenOnceWhenTheHotelIsFinished) {
  ProgressController& progress = *ProgressController::Instance();
  const LevelId end = progress.CurrentLocation()->lastProgressLevel;
  // One level before the last, so that the single CompleteLevel finishes the hotel and earns its
  // chest as well.
  progress.DebugSetLevel({end.region, end.location, end.level - 1});
  progress.CompleteLevel();
  WindowManager::ShowWindow<LocSwitchWindow>([](LocSwitchWindow& window) { window.Show(); });
  Until([&] { return engine->scenes.First<LocSwitchWindow>(); });
  // Both are read before the button is pressed, because the press pays the chest out. Afterwards
  // the coins must have grown by the chest's share exactly once.
  const int coins = progress.GetCoinsFrom(0),
            earned = ChapterChestController::Instance()->GetRewardInfo()->content.Coins();
  engine::Button& take = *engine->scenes.FindObject("LocSwitchWindow")->Find("Window/Button")->Get<engine::Button>();
  // The button is not ready as soon as the window exists, so the presses wait until it can be
  // used.
  Until([&] { return take.interactable; });
  take.Invoke();
  take.Invoke();
  engine::ExpectTextsFit(*engine, "LocSwitchWindow");
  Until([&] { return !engine->scenes.First<LocSwitchWindow>(); });
  EXPECT_EQ(progress.GetCoinsFrom(0), coins + earned);
  Frames(60);
  EXPECT_TRUE(engine->scenes.FindObject("MainMenu")) << "there is no other hotel yet";
}

TEST_F(Chests, WelcomePlayersWhoWereAway) {
  PlayerReturnController& returned = *PlayerReturnController::Instance();
  ProgressController::Instance()->DebugSetLevel({0, 0, 30});
  // Somebody in a hurry presses each button twice.
  const auto answer = [&](const char* name) {
    // Windows are found by object name, so one lambda serves all three. It returns only when the
    // window is gone, which keeps the next one from opening over it.
    Until([&] { return engine->scenes.FindObject(name); });
    Frames(90);
    engine::ExpectTextsFit(*engine, name);
    engine::Button& button = *engine->scenes.FindObject(name)->Find("Window/OkBtn")->Get<engine::Button>();
    button.Invoke();
    button.Invoke();
    Until([&] { return !engine->scenes.FindObject(name); });
  };
  const int coins = BalanceController::Instance()->Coins();
  WindowManager::ShowWindow<PlayerReturnStartWindow>();
  answer("PlayerReturnStartWindow");
  EXPECT_EQ(BalanceController::Instance()->Coins(), coins + 500);
  EXPECT_TRUE(returned.InProgress());
  // The wins are only announced, no level is played: the return event counts the wins it hears of.
  for (int wins = 0; wins < 3; ++wins) EventManager::Fire(Level_End{true, false});
  WindowManager::ShowWindow<PlayerReturnProgressWindow>();
  answer("PlayerReturnProgressWindow");
  EXPECT_EQ(returned.ShownWins(), 3);
  WindowManager::ShowWindow<PlayerReturnFinishWindow>();
  answer("PlayerReturnFinishWindow");
  // The finish window does not end the event itself. It leads to a chest, and the event stays in
  // progress while that chest is unopened.
  Until([&] { return engine->scenes.First<ChestWindow>(); });
  EXPECT_TRUE(returned.InProgress()) << "until the chest is taken";
}

}  // namespace
}  // namespace Corvane
