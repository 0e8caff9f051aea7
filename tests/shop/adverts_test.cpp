/*
 * Plays rewarded ads in the real game and checks what they allow, pay and change on screen. The
 * fixture leaves the player short of lives. The tests then go in either by asking the ads
 * controller, by firing the event that ends a film, or by opening a window, and read the result
 * from lives, coins, delivery timers and scene objects. Game time passes only through simulated
 * clock jumps and counted frames, so the numbers of hours and frames are part of what is checked.
 */
#include "engine/engine.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "shop/additional_window.h"
#include "shop/adverts/ad_error_window.h"
#include "shop/adverts/ads_controller.h"
#include "shop/adverts/dummy_ad.h"
#include "shop/adverts/televisor_window.h"
#include "shop/purchases/purchases_controller.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

class Adverts : public RealGameTest {
 protected:
  // Two lives are dropped so that the life paid by the dummy ad can show up in the count.
  Adverts() {
    ProgressController::Instance()->DebugSetLevel({0, 0, 9});
    LivesController::Instance()->DropLive();
    LivesController::Instance()->DropLive();
  }
  static AdsController& Ads() { return engine::Services::Get().Find<AdsController>(); }
  /// As if a film had just ended.
  static void Reward(AdTypes type) { EventManager::Fire(Ads_RewardedEvent{type}); }
  // One string for all three, so a single comparison notices a change in any of them.
  static std::string Possessions() {
    const BalanceController& balance = *BalanceController::Instance();
    return fmt::format("{} lives, {} coins, {} crystals", LivesController::Instance()->Lives(), balance.Coins(),
                       balance.Cryst());
  }
  // Each jump starts from the present simulated time, so calls add up. The frames let the game
  // notice the new hour.
  void PassHours(float hours) {
    engine->clock.Simulate(engine::UtcNow() + TimeDelta::FromHours(hours).Span());
    Frames(2);
  }
};

TEST_F(Adverts, AreCountedUntilTheirTimeIsOver) {
  struct {
    AdTypes type;
    int amount;
    float hours;
  } const cases[] = {{AdTypes::RestoreLive, 3, 6}, {AdTypes::DoublingPoints, 3, 2}, {AdTypes::Televisor, 4, 3}};
  for (const auto& [type, amount, hours] : cases) {
    SCOPED_TRACE(engine::EnumName(type));
    for (int i = 0; i < amount; ++i) {
      EXPECT_TRUE(Ads().IsAdAvailable(type));
      Ads().StartCooldown(type);
      PassHours(0.1f);
    }
    EXPECT_FALSE(Ads().IsAdAvailable(type));
    // The wait has to survive in the save, because the checks below go on with the reloaded state.
    GameState::Instance()->SaveInstant();
    GameState::Instance()->Reload();
    // For RestoreLive the three films took 0.3 hours and this adds 5.65, which makes 5.95 of 6.
    // The next 0.1 leads to 6.05, just past the end.
    PassHours(hours - 0.1f * float(amount) - 0.05f);
    EXPECT_FALSE(Ads().IsAdAvailable(type)) << "the hours begin with the first one, also after a new start";
    PassHours(0.1f);
    EXPECT_TRUE(Ads().IsAdAvailable(type));
  }
}

// No film was started, so nobody has said which points to double or which item to bring sooner.
// Such a reward must not use up a turn either.
TEST_F(Adverts, PayNothingWithoutKnowingWhat) {
  const std::string before = Possessions();
  Reward(AdTypes::DoublingPoints);
  Reward(AdTypes::DeliveryBoost);
  EXPECT_EQ(Possessions(), before);
  EXPECT_TRUE(Ads().IsAdAvailable(AdTypes::DoublingPoints));
}

TEST_F(Adverts, ShortenALongDeliveryByTheTimeThatIsPromised) {
  EnterHotel();
  UpgradesController& upgrades = *ProgressController::Instance()->Upgrades();
  const UpgradesController::Record beds = upgrades.GetUpgradeData(*UpgradeShop::FindItem("beds"));
  EXPECT_EQ(Ads().DeliverySpeedup("beds"), 0);
  // The speedup depends on the time that is left, so the timer has to run before the promise is
  // read.
  beds->Timer.Start(TimeDelta::FromHours(2));
  const float promised = Ads().DeliverySpeedup("beds");
  EXPECT_GT(promised, 0);
  EXPECT_LT(promised, 2);
  Ads().ShowRewardedAd(AdTypes::DeliveryBoost, {{"CurItem", "beds"}});
  // These 15 seconds let the film end. They may also run off the timer, which the tolerance of 20
  // seconds covers.
  Frames(150, 0.1);
  EXPECT_NEAR(beds->TimeLeft().Sec(), (2 - promised) * 3600, 20);
}

TEST_F(Adverts, TheVanDrivesToWhereAFilmHasBroughtIt) {
  EnterHotel();
  WindowManager::ShowWindow<JournalWindow>([](JournalWindow& window) { window.Show("beds"); });
  engine::SceneObject& delivery = *Opened("JournalWindow").Find("Right/Delivery");
  delivery.SetActive(true);
  auto* bar = delivery.InChildren<JournalTimerBar>();
  // Sets the bar to so many of 100 minutes and tells where the van then stands.
  const auto van = [&](float minutesLeft) {
    bar->Set(TimeDelta::FromMin(minutesLeft), TimeDelta::FromMin(100));
    return bar->Object().Find("Van")->InterfaceRectangle()->AnchoredPosition().x;
  };
  const float before = van(40), after = van(10);
  EXPECT_LT(before, after);
  // Drive starts from where the van was last put, so it is set back to 40 first. Afterwards the
  // bar says 10 at once, while the van covers half the way in 60 frames and all of it in 125.
  van(40);
  bar->Drive();
  EXPECT_NEAR(van(10), before, 1);
  Frames(60);
  EXPECT_NEAR(van(10), (before + after) / 2, 5);
  Frames(65);
  EXPECT_NEAR(van(10), after, 1);
}

TEST_F(Adverts, ADummyPaysOnceAfterItsCountdown) {
  const int lives = LivesController::Instance()->Lives();
  WindowManager::ShowWindow<DummyAd>([](DummyAd& window) { window.Show(AdTypes::RestoreLive); });
  Frames(60);
  EXPECT_EQ(LivesController::Instance()->Lives(), lives);
  Frames(180);
  EXPECT_EQ(LivesController::Instance()->Lives(), lives + 1);
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
}

TEST_F(Adverts, LeaveWhoHasPaidInPeace) {
  EnterHotel();
  const engine::SceneObject& television = WaitFor("Televisor");
  // Checked before the purchase, or a television that never came would pass as one that was taken
  // away.
  EXPECT_TRUE(television.Active());
  PurchasesController::Instance()->PurchaseComplete(*Store::Get().Find("crystals_small"));
  EXPECT_FALSE(television.Active());
}

TEST_F(Adverts, AreOfferedInEveryLanguageAndWindow) {
  EnterHotel();
  Frames(120);
  // Each window is measured after its opening and is hidden before the next one is shown.
  const auto look = [&](const std::string& name) {
    Opened(name);
    Frames(60);
    engine::ExpectTextsFit(*engine, name);
    WindowManager::Instance().CurrentWindow()->Hide(true);
    Frames(60);
  };
  WindowManager::ShowWindow<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
  look("AdditionalWindow");
  ProgressController::Instance()->Upgrades()->GetUpgradeData("beds")->Timer.Start(TimeDelta::FromHours(2));
  WindowManager::ShowWindow<JournalWindow>([](JournalWindow& window) { window.Show("beds"); });
  look("JournalWindow");
  WindowManager::ShowWindow<TelevisorWindow>();
  look("TelevisorWindow");
  WindowManager::ShowWindow<AdErrorWindow>();
  look("AdErrorWindow");
  WindowManager::ShowWindow<DummyAd>();
  look("DummyAd");
}

}  // namespace
}  // namespace Corvane
