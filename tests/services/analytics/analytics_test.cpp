#include "platform/firebase.h"
#include "services/analytics/analytics_controller.h"
#include "services/crash_reports/crashlytics_logger.h"
#include "services/install_services.h"
#include "support/player_test.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {
namespace {

using enum AnalyticsSink;

/// Writes down what each service hears, and lets the test decide what they take.
class Ears : public Analytics {
 public:
  // One service at a time can be unready; at first it is AppsFlyer.
  bool IsReady(AnalyticsSink sink) const override { return sink != deaf; }
  std::string Send(AnalyticsSink sink, const std::string& event, const Parameters& parameters) override {
    heard += engine::EnumName(sink) + ":" + event;
    for (const auto& [name, value] : parameters) heard += " " + name + "=" + value.Text();
    heard += "\n";
    // Only the Engine service can be made to refuse an event; the others accept whatever they are
    // sent.
    return sink == Engine ? status : Ok;
  }
  void SetUserId(AnalyticsSink sink, const std::string& id) override { Send(sink, "user " + id, {}); }
  std::string Heard() { return std::exchange(heard, {}); }

  AnalyticsSink deaf = AppsFlyer;
  std::string status = Ok;

 private:
  std::string heard;
};

class SlowFirebase : public FirebaseApp {
 public:
  // Holds the callback back, so a test can act before Firebase has started.
  void Start(std::function<void(const std::string&)> done) override { finish = std::move(done); }
  std::function<void(const std::string&)> finish;
};

class AnalyticsTest : public PlayerTest {
 protected:
  AnalyticsTest() {
    // Firebase has to be bound before the controller asks for its initializer. Ears is bound after
    // the installed services, so that it is the Analytics in force when the controller is made.
    engine->services.Bind<FirebaseApp>(firebase);
    InstallServiceBindings(engine->services);
    engine->services.Bind<Analytics>(ears);
    analytics = std::make_unique<AnalyticsController>(*state, engine->services.Share<FirebaseInitializer>());
  }
  ~AnalyticsTest() override { analytics.reset(); }

  std::shared_ptr<SlowFirebase> firebase = std::make_shared<SlowFirebase>();
  std::shared_ptr<Ears> ears = std::make_shared<Ears>();
  std::unique_ptr<AnalyticsController> analytics;
};

TEST_F(AnalyticsTest, TellEachServiceWhatItTakes) {
  firebase->finish("");
  AnalyticsController::VoteUsShown();
  EXPECT_EQ(ears->Heard(),
            "Firebase:vote_us_shown region=0 level=0-0-000\nEngine:vote_us_shown region=0 level=0-0-000\n"
            "Facebook:vote_us_shown region=0 level=0-0-000\nDeltaDNA:vote_us_shown region=0 level=0-0-000\n");
  ears->deaf = Facebook;
  // The caller's level, "mine", gives way to the real position, while attempt is kept and stays in
  // front. The Engine service knows the event by another name.
  AnalyticsController::LevelWin({{"attempt", 2}, {"level", "mine"}});
  const std::string details = " attempt=2 level=0-0-000 region=0 gold_current=100 crystals_current=1\n";
  EXPECT_EQ(ears->Heard(),
            "Firebase:level_win" + details + "Engine:level_complete" + details + "Facebook:level_win" + details);
  AnalyticsController::NotificationEvent("push_recieved", "7", {}, false);
  EXPECT_EQ(ears->Heard(), "Firebase:push_recieved id=7\nEngine:push_recieved id=7\n");

  // An event that the Engine service refuses is reported to Firebase, with its name and the
  // status.
  ears->status = "TooManyItems";
  AnalyticsController::NotificationEvent("push_disabled", "", {}, false);
  EXPECT_EQ(ears->Heard(),
            "Firebase:push_disabled\nEngine:push_disabled\n"
            "Firebase:velk_fail_event event_name=push_disabled status=TooManyItems\n");
}

TEST_F(AnalyticsTest, FirebaseHearsLaterWhatCameBeforeIt) {
  ears->deaf = Facebook;
  AnalyticsController::NotificationEvent("first", "", {}, false);
  AnalyticsController::NotificationEvent("second", "", {}, false);
  // Only Firebase has to catch up. The Engine service hears both events at once and must not hear
  // them again later.
  EXPECT_EQ(ears->Heard(), "Engine:first\nEngine:second\n");
  firebase->finish("");
  EXPECT_EQ(ears->Heard(), "Firebase:first\nFirebase:second\n");
}

TEST_F(AnalyticsTest, MoneyBoostersAndUpgradesAreTold) {
  firebase->finish("");
  const auto flows = [&] {
    std::string all;
    // The text needs a name of its own, because the lines in the loop are views and must not
    // outlive it.
    const std::string heard = ears->Heard();
    // Keeps the DeltaDNA lines, without their nine-character prefix and without the player's
    // position, which begins at region. A line without a region is kept to its end.
    for (std::string_view line : engine::Split(heard, '\n'))
      if (line.starts_with("DeltaDNA:")) all += std::string(line.substr(9, line.find(" region") - 9)) + "\n";
    return all;
  };
  UpgradeShop::Item sofa;
  sofa.Name = "sofa";
  Progress().Upgrades()->GetUpgradeData(sofa);
  Progress().Upgrades()->RaiseTier("sofa", {.PriceCoins = 30});
  Balance().AddCryst(5, {"purchase", "gems"});
  Boosters().AddTokens(BoosterName::SuperStaff, 25, {"present"});
  // A purchase in coins also tells a crystal flow of 0. The 25 tokens are told in full first; then
  // 20 of them turn into 2 boosters, at 10 each, and 5 remain.
  EXPECT_EQ(flows(),
            "gold_flow amount=-30 source=upgrade purchase_source=none\n"
            "crystals_flow amount=0 source=upgrade purchase_source=none\n"
            "upgrade_bought upgrade_id=sofa upgrade_tier=0\n"
            "crystals_flow amount=5 source=purchase purchase_source=gems\n"
            "tokens_flow amount=25 source=present purchase_source=none type=superstaff\n"
            "tokens_flow amount=-20 source=tokens_filled purchase_source=none type=superstaff\n"
            "boosters_flow amount=2 source=tokens_filled purchase_source=none type=superstaff\n");
}

TEST_F(AnalyticsTest, ThePolicyIsSignedOnce) {
  AnalyticsController::PolicySignedEvent();
  EXPECT_NE(ears->Heard(), "");
  // Signing again must stay silent. The first event has already been taken out of the record by
  // Heard.
  AnalyticsController::PolicySignedEvent();
  EXPECT_EQ(ears->Heard(), "");
}

}  // namespace
}  // namespace Corvane
