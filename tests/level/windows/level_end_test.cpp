/*
 * Plays levels of the real game to their end and checks what follows: the payment, the windows,
 * the lives, crystals and boosters spent, and the way back to the menu. The fixture starts a level
 * before each test body, and the tests then end it through GameEnd, by letting the time run out or
 * from the pause window. From there they tap through the windows as a player would, letting frames
 * pass in between. The controllers are shared singletons, so tests compare with values read
 * beforehand or first bring a balance to a known amount. A second fixture adds a running win
 * streak.
 */
#include <thread>

#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "engine/ui/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/order.h"
#include "level/second_chance/second_chance_controller.h"
#include "level/windows/level_exit_window.h"
#include "level/windows/level_failed_window.h"
#include "level/windows/objectives_window.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "shop/adverts/ad_types.h"
#include "streak/win_streak_controller.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "upgrades/recommendation_controller.h"
#include "values/time_utils.h"
#include "values/xml_utils.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// A level of the real game. Whatever could be taken along is open, and no gift waits in the menu.
class LevelEnd : public RealGameTest {
 protected:
  LevelEnd() {
    // These locks go before the hotel is entered and the first level starts.
    for (const char* lock : {"PlayWindow", "SuperStaff", "Rocket", "SecondChance", "ObjectiveTypeLikes"})
      ConfsController::Instance()->locks.Remove(lock);
    EnterHotel();
    Frames(30);
    Begin();
    // Subscribed once the first level is running, so menus counts only what the test itself brings
    // about. The destructor drops the subscription, as the event manager would otherwise keep a
    // pointer to a fixture that is gone.
    EventManager::Subscribe(this, &LevelEnd::CountMenus);
  }
  ~LevelEnd() override { EventManager::Drop(this); }

  // Starts a level and lets up to 1200 frames pass until it is being played. It returns void
  // because ASSERT_TRUE needs that; a failure leaves only this method, so a test that calls it
  // midway goes on.
  void Begin() {
    GameController::Instance()->StartLevel();
    for (int i = 0; i < 1200 && !LevelController::Playing(); ++i) Frames(1);
    ASSERT_TRUE(LevelController::Playing());
    // Nobody taps where its lessons wait for a finger.
    if (engine::SceneObject* lessons = engine->scenes.FindObject("Lessons01")) lessons->SetActive(false);
  }
  /// Confirms in the play window, which still moves.
  void Confirm() {
    // WaitFor is enough here, as the tap is meant to land while the window is still moving.
    TapTwice(*WaitFor("PlayWindow").Find("Content/PlayButton"));
    for (int i = 0; i < 1200 && !LevelController::Playing(); ++i) Frames(1);
    EXPECT_TRUE(LevelController::Playing());
  }
  /// More time is only sold to those whom it helps.
  static void NearlyReachGoal() {
    IScoreObjective& score = *ObjectivesController::ScoreObjective;
    // One gold short of the goal: the level is not won yet, but it is close enough for the second
    // chance to be offered when the time runs out.
    score.SetGoldScore(score.GoldGoal() - 1);
  }
  // Reads the coins from the save on disk rather than from the running game. It gives -1 while
  // there is no save to load, which no real balance equals, so a caller can simply ask again.
  static int SavedCoins() {
    XmlDocument document = XmlUtils::LoadXmlDocumentFromSave("save.xml", true);
    return document ? document->select_node("//region").node().attribute("coins").as_int() : -1;
  }
  void CountMenus(const Level_Out&) { ++menus; }

  int menus = 0;  ///< How often the way led back to the menu.
};

TEST_F(LevelEnd, AWonLevelPaysOnceAndItsCoinsArriveInTheBalance) {
  const int before = BalanceController::Instance()->Coins();
  ObjectivesController::ScoreObjective->SetGoldScore(46);
  ObjectivesController::ScoreObjective->SetLikesScore(3);
  LevelController::Instance()->GameEnd(true);
  // The level ends twice on purpose: the second call must neither pay again nor lead to the menu
  // twice.
  LevelController::Instance()->GameEnd(true);
  // 46 gold count one coin each and the 3 likes at their own rate. With a rate of 2, for example,
  // the balance would rise by 46 + 6 = 52.
  const int after = before + 46 + 3 * ObjectivesController::ObjectivesCoins(ObjectiveType::Likes);
  EXPECT_EQ(BalanceController::Instance()->Coins(), after);
  engine::SceneObject& window = Opened("WinWindow");
  const engine::Text& shown = *window.Find("Content/Balance/Coins/Text")->Get<engine::Text>();
  // Sleeps instead of running frames: the save gets up to about a second of real time, while the
  // window's counter stands still and must still show the old balance below.
  for (int i = 0; i < 1000 && SavedCoins() != after; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_EQ(SavedCoins(), after) << "whatever happens while it is still being counted";
  EXPECT_EQ(shown.Shown(), std::to_string(before));
  Frames(60);
  EXPECT_FALSE(window.Find("Content/Continue")->Active()) << "nobody leaves before the sum is there";
  TapTwice(*window.Find("Content/Skipper"));
  Frames(150);
  EXPECT_EQ(shown.Shown(), std::to_string(after));
  // Only active rows are added up. What the player reads line by line has to equal what was really
  // paid.
  int named = 0;
  for (const auto& row : window.Find("Content/Window/Rows")->Children())
    if (row->Active()) named += std::stoi(row->Find("Coins")->Get<engine::Text>()->Shown());
  EXPECT_EQ(named, after - before);
  engine::ExpectTextsFit(*engine, "WinWindow");
  TapTwice(*window.Find("Content/Continue/Button"));
  Frames(60);
  EXPECT_EQ(menus, 1);
  EXPECT_EQ(ProgressController::Instance()->LevelId().level, 1);
  EXPECT_EQ(BalanceController::Instance()->Coins(), after);

  Begin();
  // The window reference from the first win is used again below, so this also relies on the same
  // window object being shown a second time.
  LevelController::Instance()->GameEnd(true);
  Opened("WinWindow");
  EXPECT_TRUE(window.Find("Content/Skipper")->Active()) << "the second time as well";
}

TEST_F(LevelEnd, OnlyADayThatAllGuestsLeftSmilingIsPerfect) {
  const BalanceController& balance = *BalanceController::Instance();
  // Plays one day to its end with a single reported order, whose guest leaves smiling or not, and
  // returns the coins that the end of the level paid. It needs a running level and leaves through
  // the menu, so Begin has to come before the next call.
  const auto earnedWith = [&](bool smiles) {
    const auto served = std::make_shared<Order>();
    // Guests take a while to come in, so up to 600 frames pass until there is one who does not
    // ignore the guest counter.
    for (int i = 0; i < 600 && !served->guest; ++i, Frames(1))
      served->guest = engine::AtWork<Guest>::First([](const Guest& guest) { return !guest.ignoresGuestCounter; });
    served->guest->isSmiling = smiles;
    const Order::State end = smiles ? Order::State::COMPLETE : Order::State::EXPIRED;
    EventManager::Fire(Order::StateChange{served, Order::State::IN_SERVICE, end});
    // Read after the order's event and before GameEnd, so the difference holds only what the end
    // of the level brings.
    const int before = balance.Coins();
    LevelController::Instance()->GameEnd(true);
    engine::SceneObject& window = Opened("WinWindow");
    Frames(60);
    TapTwice(*window.Find("Content/Skipper"));
    Frames(150);
    EXPECT_EQ(window.Find("Content/Window/Ribbon/Praise")->Active(), smiles);
    engine::ExpectTextsFit(*engine, "WinWindow-smiles");
    TapTwice(*window.Find("Content/Continue/Button"));
    Frames(60);
    return balance.Coins() - before;
  };
  const int smile = ObjectivesController::ObjectivesCoins(ObjectiveType::Smile);
  // One smile alone would bring just its own rate. More than five times that shows that the
  // perfect day is paid on top, while the day with the expired order brings nothing at all.
  EXPECT_GT(earnedWith(true), 5 * smile);
  Begin();
  EXPECT_EQ(earnedWith(false), 0);
}

TEST_F(LevelEnd, TimeThatIsLeftIsCounted) {
  ITimeObjective& time = *ObjectivesController::TimeObjective;
  time.AddTime(time.Time() - 0.5f * time.MaxTime());
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  score.SetGoldScore(score.GoldGoal());
  LevelController::Instance()->GameEnd(true);
  engine::SceneObject& window = Opened("WinWindow");
  Frames(60);
  TapTwice(*window.Find("Content/Skipper"));
  Frames(150);
  // The row for time has to be among those shown when a level is won with time to spare.
  EXPECT_TRUE(window.Find("Content/Window/Rows/Time")->Active());
  engine::ExpectTextsFit(*engine, "WinWindow-time");
}

TEST_F(LevelEnd, TheHallIsSeenForALastSceneBeforeTheWindow) {
  LevelDirector::Instance()->lastScene = 2;
  LevelController::Instance()->GameEnd(true);
  Frames(120);
  // The window must not even exist yet after 120 frames, and Opened then shows that it still
  // comes.
  EXPECT_EQ(engine->scenes.FindObject("WinWindow"), nullptr);
  Opened("WinWindow");
}

TEST_F(LevelEnd, WhoeverGoesOnAtOnceStillSeesAllCoinsArrive) {
  ObjectivesController::ScoreObjective->SetGoldScore(460);
  LevelController::Instance()->GameEnd(true);
  engine::SceneObject& window = WaitFor("WinWindow");
  const engine::Text& shown = *window.Find("Content/Balance/Coins/Text")->Get<engine::Text>();
  const engine::SceneObject& button = *window.Find("Content/Continue/Button");
  // Nobody taps the Skipper here. The button is used in the first frame it is active, when the
  // counter may still be on its way.
  for (int i = 0; i < 200 && !button.Active(); ++i) Frames(1);
  const std::string before = shown.Shown();
  TapTwice(button);
  int waited = 0;
  // Stops at the first return to the menu. The count must have hurried to its end by then, so the
  // text is compared with the real balance after leaving.
  for (; waited < 150 && menus == 0; ++waited) Frames(1);
  EXPECT_EQ(menus, 1) << "nobody waits long";
  EXPECT_NE(shown.Shown(), before);
  EXPECT_EQ(shown.Shown(), std::to_string(BalanceController::Instance()->Coins()));
}

TEST_F(LevelEnd, CanBeReadInEveryLanguage) {
  WindowManager::ShowWindow<LevelExitWindow>();
  Opened("LevelExitWindow");
  engine::ExpectTextsFit(*engine, "LevelExitWindow");
  // Each window is hidden before the next is shown, so that CurrentWindow means the one just
  // checked.
  WindowManager::Instance().CurrentWindow()->Hide(true);
  // Without a play window before it, it stays long enough.
  ConfsController::Instance()->locks["PlayWindow"].level = LevelId{0, 0, 3};
  WindowManager::ShowWindow<ObjectivesWindow>([](ObjectivesWindow& window) { window.Show({}); });
  Opened("ObjectivesWindow");
  Frames(20);
  engine::ExpectTextsFit(*engine, "ObjectivesWindow");
  WindowManager::Instance().CurrentWindow()->Hide(true);
  WindowManager::ShowWindow<LevelFailedWindow>();
  Opened("LevelFailedWindow");
  engine::ExpectTextsFit(*engine, "LevelFailedWindow");
}

TEST_F(LevelEnd, AnotherTryCostsOneLife) {
  const int lives = LivesController::Instance()->Lives();
  LevelController::Instance()->GameEnd(false);
  engine::SceneObject& window = WaitFor("RetryLevelWindow");
  TapTwice(*window.Find("Content/TryAgainButton"));  // It still slides in.
  Confirm();
  EXPECT_FALSE(window.Active());
  // The life is gone once, although the button was tapped twice, and menus stays 0 because another
  // try goes straight to the play window.
  EXPECT_EQ(LivesController::Instance()->Lives(), lives - 1);
  EXPECT_EQ(menus, 0);
}

TEST_F(LevelEnd, NobodyIsToldToBuySomethingWhenGuestsLeftFromWaiting) {
  BalanceController::Instance()->AddCoins(1000, {"test"});
  // There has to be something to recommend, which the 1000 coins make sure of. Otherwise the
  // missing upgrade picture below would prove nothing.
  ASSERT_TRUE(RecommendationController::Instance()->IsRecommendedAvailable());
  // Tells the game that a guest left from the reception, which makes lateness the advice to give.
  EventManager::Fire(Game_GuestLeaveFromReception{false});
  LevelController::Instance()->GameEnd(false);
  engine::SceneObject& advice = *Opened("RetryLevelWindow").Find("Content/Rows/Advice");
  EXPECT_TRUE(advice.Find("Late")->ActiveSelf());
  EXPECT_FALSE(advice.Find("Upgrade/Picture")->ActiveSelf());
}

TEST_F(LevelEnd, EveryLevelCanBeLeftFromItsPause) {
  // The second round shows that leaving once does not spoil the pause or the exit of the next
  // level.
  for (int round = 1; round <= 2; ++round) {
    StageUI::Instance()->onPauseBtnClicked();
    // Pressed twice before the window is up. If that made two pause windows, one would be left
    // over and HasWindows would still be true after quitting.
    StageUI::Instance()->onPauseBtnClicked();
    engine::SceneObject& pause = Opened("PauseWindow");
    EXPECT_TRUE(PauseController::Instance()->IsPaused());
    engine::ExpectTextsFit(*engine, "PauseWindow");
    TapTwice(*pause.Find("Content/QuitButton"));
    TapTwice(*Opened("LevelExitWindow").Find("Content/QuitButton"));
    Frames(90);
    EXPECT_FALSE(WindowManager::Instance().HasWindows());
    EXPECT_FALSE(PauseController::Instance()->IsPaused());
    EXPECT_FALSE(LevelController::Playing());
    EXPECT_EQ(menus, round);
    Begin();
  }
}

TEST_F(LevelEnd, NobodyLeavesALevelThatWasWonInTheMomentOfThePause) {
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  StageUI::Instance()->onPauseBtnClicked();
  // The goal is reached after the pause was asked for but before its window has opened. The window
  // must then hide the way out, and the win follows once the game continues, without any call to
  // GameEnd.
  score.SetGoldScore(score.GoldGoal());
  EventManager::Fire(Objective_Update{});
  engine::SceneObject& pause = Opened("PauseWindow");
  EXPECT_FALSE(pause.Find("Content/QuitButton")->Active());
  TapTwice(*pause.Find("Content/ContinueButton"));
  WaitFor("WinWindow");
}

TEST_F(LevelEnd, ALifeIsBoughtOnce) {
  LevelController::Instance()->GameEnd(false);
  engine::SceneObject& retry = Opened("RetryLevelWindow");
  LivesController& lives = *LivesController::Instance();
  while (lives.Lives() > 0) lives.DropLive();
  TapTwice(*retry.Find("Content/TryAgainButton"));
  engine::SceneObject& offer = Opened("AdditionalWindow");
  engine::ExpectTextsFit(*engine, "AdditionalWindow-booster");
  BalanceController& balance = *BalanceController::Instance();
  const int price = LivesController::LivePrice;
  // Brings the balance to one crystal below the price, whatever it was before. With a price of 10
  // and 5 crystals, 14 are added to make 19, and taking 10 leaves 9.
  balance.AddCryst(2 * price - 1 - balance.Cryst(), {"gift"});
  balance.RemoveCryst(price, {"gift"});
  TapTwice(*offer.Find("Content/BuyButton"));
  EXPECT_EQ(lives.Lives(), 0) << "one crystal is missing";
  // Too few crystals lead to the shop. Once it is closed, the offer is still there to be used.
  TapOnce(*Opened("ShopWindow").Find("Stand/XButton"));
  Frames(60);
  // Now there are exactly two prices in the balance. A second tap that bought again would find
  // enough crystals, so one life and one price left prove a single sale.
  balance.AddCryst(price + 1, {"gift"});
  TapTwice(*offer.Find("Content/BuyButton"));
  Frames(60);
  EXPECT_EQ(lives.Lives(), 1);
  EXPECT_EQ(balance.Cryst(), price);
  TapTwice(*retry.Find("Content/TryAgainButton"));
  Confirm();
}

TEST_F(LevelEnd, BoostersAreTakenAlongAndSpentOnlyByALevel) {
  BoostersController& boosters = *BoostersController::Instance();
  boosters.AddBooster(BoosterName::SuperStaff, 2, {"gift"});
  LevelController::Instance()->GameEnd(false);
  TapTwice(*Opened("RetryLevelWindow").Find("Content/TryAgainButton"));
  engine::SceneObject& window = Opened("PlayWindow");
  engine::ExpectTextsFit(*engine, "PlayWindow");
  TapOnce(*window.Find("Content/Boosters/SuperStaff"));
  EXPECT_TRUE(boosters.IsBoosterActive(BoosterName::SuperStaff));
  // Closing the play window undoes the choice, and the count further down shows that it cost
  // nothing.
  TapTwice(*window.Find("XButton"));
  Frames(60);
  EXPECT_FALSE(boosters.IsBoosterActive(BoosterName::SuperStaff));
  EXPECT_EQ(menus, 1);

  TapTwice(*WaitFor("MainMenu").Find("PlayButton/Button"));
  TapOnce(*Opened("PlayWindow").Find("Content/Boosters/SuperStaff"));
  Confirm();
  // Two were given and one is left: it is spent when the level begins, not when it is chosen, and
  // it stays active during the level.
  EXPECT_EQ(boosters.GetBoosterCount(BoosterName::SuperStaff), 1);
  EXPECT_TRUE(boosters.IsBoosterActive(BoosterName::SuperStaff));

  boosters.AddBooster(BoosterName::Rocket, 2, {"gift"});
  auto* rocket = StageUI::Instance()->Object().Find("Top/Right/Boosters/Rocket")->Get<engine::Button>();
  // Two presses with a frame after each use up only one of the two rockets.
  for (int i = 0; i < 2; ++i, Frames(1)) rocket->Invoke();
  EXPECT_EQ(boosters.GetBoosterCount(BoosterName::Rocket), 1);
}

TEST_F(LevelEnd, ASecondChanceIsPaidOnceAndTheLevelGoesOn) {
  BalanceController& balance = *BalanceController::Instance();
  balance.AddCryst(20, {"gift"});
  const int crystals = balance.Cryst(), price = SecondChanceController::Instance()->Cost();
  NearlyReachGoal();
  // The time runs out twice in the same level. The first offer is bought and play goes on; the
  // second is declined and the level is lost. The crystals are the same after both rounds, since
  // declining costs nothing.
  for (const bool use : {true, false}) {
    ObjectivesController::TimeObjective->EndNow();
    engine::SceneObject& offer = Opened("SecondChanceWindow");
    if (use) engine::ExpectTextsFit(*engine, "SecondChanceWindow");
    TapTwice(*offer.Find(use ? "Content/UseButton" : "XButton"));
    Frames(60);
    EXPECT_FALSE(offer.Active());
    EXPECT_EQ(balance.Cryst(), crystals - price);
    EXPECT_EQ(LevelController::Playing(), use);
  }
  Opened("RetryLevelWindow");
}

TEST_F(LevelEnd, WhoeverLacksOneCrystalForASecondChanceCanWatchAFilmForIt) {
  ConfsController::Instance()->locks.Remove("Televisor");
  BalanceController& balance = *BalanceController::Instance();
  // Sets the balance to exactly one crystal less than the price, so that the tap on UseButton
  // opens the film offer instead of buying.
  balance.AddCryst(SecondChanceController::Instance()->Cost() - 1 - balance.Cryst(), {"gift"});
  NearlyReachGoal();
  ObjectivesController::TimeObjective->EndNow();
  TapOnce(*Opened("SecondChanceWindow").Find("Content/UseButton"));
  TapTwice(*Opened("TelevisorWindow").Find("XButton"));
  Frames(60);
  // Closing the film offer must not count as declining the second chance, which would have ended
  // the level.
  EXPECT_TRUE(LevelController::Playing()) << "It can still be bought or declined.";
}

/// A win streak has begun with the first level.
class StreakLevelEnd : public LevelEnd {
 protected:
  StreakLevelEnd() {
    // The streak is loaded into a level that already runs, since the base fixture has started it.
    // It begins at the present time, so its 60 minutes cannot be over during a test, and its first
    // level pays 30 coins and 2 crystals. The node passed to Load points into this local document,
    // which is gone after the constructor.
    pugi::xml_document saved;
    saved.load_string(
        ("<win_streak state='1' level_tutor_shown='True' streak_start_time='" +
         std::to_string(TimeUtils::GetTimeStampSec(engine::UtcNow())) +
         "'><streak_start_level/><active_streak end_level='4' time_mins='60' event_type='GoldenBell'>"
         "<level_rewards><reward level='1'><coins>30</coins><crystals>2</crystals></reward></level_rewards>"
         "</active_streak></win_streak>")
            .c_str());
    WinStreakController::Instance()->Load(saved.first_child());
  }
};

TEST_F(StreakLevelEnd, TheWindowOfAWinHandsOutWhatTheStreakPays) {
  const int before = BalanceController::Instance()->Coins();
  LevelController::Instance()->GameEnd(true);
  // No gold was earned, so the 30 coins are the streak's reward alone. They are in the balance at
  // once, before the window has shown its present.
  EXPECT_EQ(BalanceController::Instance()->Coins(), before + 30);
  engine::SceneObject& window = Opened("WinWindow");
  const engine::Text& shown = *window.Find("Content/Balance/Coins/Text")->Get<engine::Text>();
  Frames(150);
  EXPECT_EQ(shown.Shown(), std::to_string(before + 30)) << "the present opens by itself";
  engine::ExpectTextsFit(*engine, "WinWindow-streak");
  TapOnce(*window.Find("Content/Continue/Button"));
  Frames(60);
  EXPECT_EQ(menus, 1);
}

TEST_F(StreakLevelEnd, TheSumIsThatOfItsLinesWithoutThePresent) {
  ObjectivesController::ScoreObjective->SetGoldScore(20);
  LevelController::Instance()->GameEnd(true);
  engine::SceneObject& window = Opened("WinWindow");
  // Long enough for the present to open as well; its 30 coins must not slip into the sum.
  Frames(300);
  const engine::Text& sum = *window.Find("Content/Window/Gold/Counter/Number")->Get<engine::Text>();
  EXPECT_EQ(sum.Shown(), "20");
  // Doubling takes the 20 of the lines to 40. Had the present been counted in, it would be 100.
  EventManager::Fire(Ads_RewardedEvent{AdTypes::DoublingPoints});
  Frames(120);
  EXPECT_EQ(sum.Shown(), "40");
}

TEST_F(StreakLevelEnd, WhoLeavesAStreakIsAskedOnce) {
  StageUI::Instance()->onPauseBtnClicked();
  TapTwice(*Opened("PauseWindow").Find("Content/QuitButton"));
  // The question about the streak takes the place of the usual exit window: giving up leads
  // straight to the menu with no second confirmation.
  TapTwice(*Opened("StreakLoseConfirmWindow").Find("Content/GiveUpButton"));
  Frames(60);
  EXPECT_FALSE(LevelController::Playing());
  EXPECT_EQ(menus, 1);
}

TEST_F(StreakLevelEnd, NobodyLosesAStreakWithoutBeingAsked) {
  StageUI::Instance()->onPauseBtnClicked();
  TapTwice(*Opened("PauseWindow").Find("Content/QuitButton"));
  engine::SceneObject& question = Opened("StreakLoseConfirmWindow");
  engine::ExpectTextsFit(*engine, "StreakLoseConfirmWindow");
  TapTwice(*question.Find("Content/ReturnButton"));
  Frames(60);
  EXPECT_TRUE(LevelController::Playing());
  // Returning from the question leaves the pause window beneath it open, so the game only goes on
  // after its own button is tapped.
  TapTwice(*engine->scenes.FindObject("PauseWindow")->Find("Content/ContinueButton"));
  Frames(60);

  NearlyReachGoal();
  ObjectivesController::TimeObjective->EndNow();
  TapTwice(*Opened("SecondChanceWindow").Find("XButton"));
  // Declining the second chance would lose the streak too, so the same question comes up again.
  // The reference from the first time is used for its button.
  Opened("StreakLoseConfirmWindow");
  Frames(30);
  TapTwice(*question.Find("Content/GiveUpButton"));
  engine::SceneObject& retry = Opened("RetryLevelWindow");
  EXPECT_TRUE(retry.Find("Ribbon/StreakLost")->Active());
  engine::ExpectTextsFit(*engine, "RetryLevelWindow");
  // Only now, after the player has given up, is the streak lost, and the retry window says so on
  // its ribbon.
  EXPECT_EQ(WinStreakController::Instance()->CurrentState(), StreakState::Lose);
}

}  // namespace
}  // namespace Corvane
