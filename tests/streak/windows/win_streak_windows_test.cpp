/*
 * Walks through the windows of a win streak in the real game: the invitation, the streak's own
 * window, its end and the chest. The fixture sets the progress and the saved streak state before
 * it loads the scene, because the windows appear by themselves from that state. After that a test
 * waits frame by frame, taps speech away and presses buttons, then compares the controller's state
 * and the coins.
 */
#include "configuration/confs_controller.h"
#include "engine/ui/button.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "streak/win_streak_controller.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "tutor/tutor_screen.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// The menu of a player who has just won the level before the first win streak of the real game.
class WinStreakWindows : public RealGameTest {
 protected:
  WinStreakWindows() {
    const auto& streaks = ConfsController::Instance()->regions[0].locations[0].winStreakConfigs;
    ProgressController::Instance()->DebugSetLevel({0, 0, streaks[0].startLevel});
    pugi::xml_document saved;
    // This saved flag stands in for winning the level before, so the invitation can come without a
    // level being played.
    saved.load_string("<win_streak streak_start_available='True'/>");
    WinStreakController::Instance()->Load(saved.first_child());
    ConfsController::Instance()->dailyBonus.rewards.clear();
    // Complaints of the setup up to here are dropped, as they would otherwise fail the test.
    TakeComplaints();
    engine->scenes.LoadAlone("GameScene");
  }

  engine::SceneObject& ListenUntil(const char* name) {
    const auto isThere = [&] {
      const engine::SceneObject* found = engine->scenes.FindObject(name);
      return found && found->Active();
    };
    // Speech is tapped away in each round, since it could hold up what is awaited. After 2000
    // frames an exception ends the test, because there is no object to return a reference to.
    for (int i = 0; i < 2000 && !isThere(); ++i) Listen(), Frames(1);
    if (!isThere()) throw std::runtime_error(std::string(name) + " does not come");
    return *engine->scenes.FindObject(name);
  }
  /// Taps away what somebody says.
  static void Listen() {
    engine::PointerEvent tap;
    if (TutorScreen::Shown()) TutorScreen::Instance()->OnPointerClick(tap);
  }
  void Answer(const char* window, const char* button) {
    engine::SceneObject& shown = ListenUntil(window);
    auto* answer = shown.Find(button)->Get<engine::Button>();
    // The button can be active before its window is fully visible, so both are waited for.
    for (int i = 0; i < 1200 && !(answer->ActiveAndEnabled() && shown.Get<WindowController>()->IsVisible()); ++i)
      Listen(), Frames(1);
    Frames(60);
    engine::ExpectTextsFit(*engine, window);
    answer->Invoke();
    // A second press, as from a hasty player, must change nothing.
    answer->Invoke();
  }
};

TEST_F(WinStreakWindows, LeadFromTheInvitationToTheChest) {
  WinStreakController& streak = *WinStreakController::Instance();
  Answer("WinStreakStartWindow", "Content/OkBtn");
  EXPECT_EQ(streak.CurrentState(), StreakState::InProgress);
  Frames(120);
  EXPECT_EQ(engine->scenes.FindObject("WinStreakWindow"), nullptr) << "one window says enough";
  engine::SceneObject& widget = *ListenUntil("MainMenu").Find("WinStreak");
  ASSERT_TRUE(widget.Active());
  widget.InChildren<engine::Button>()->Invoke();
  Answer("WinStreakWindow", "Content/OkBtn");

  pugi::xml_document state;
  streak.Save(state.append_child("win_streak"));
  // With its start moved to time zero, the reloaded streak has long run out, so the end window
  // comes without a level being played or the clock being moved.
  state.first_child().attribute("streak_start_time") = 0;
  streak.Load(state.first_child());
  const int coins = BalanceController::Instance()->Coins();
  Answer("WinStreakEndWindow", "Content/OkBtn");
  engine::SceneObject& chest = ListenUntil("ChestWindow");
  engine::PointerEvent tap;
  auto* get = chest.Find("Get/Button")->Get<engine::Button>();
  // The button for taking the reward is not active at first; taps on the chest bring it about.
  for (int i = 0; i < 1200 && !get->ActiveAndEnabled(); ++i) {
    Listen();
    chest.Get<engine::PointerClickHandler>()->OnPointerClick(tap);
    Frames(1);
  }
  get->Invoke();
  // The coins were counted before the end window was answered, so the 200 cover that window and
  // the chest together.
  EXPECT_EQ(BalanceController::Instance()->Coins(), coins + 200);
  EXPECT_EQ(streak.CurrentState(), StreakState::Inactive);
}

}  // namespace
}  // namespace Corvane
