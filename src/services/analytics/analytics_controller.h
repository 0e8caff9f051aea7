#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/state/state_controller.h"
#include "services/analytics/analytics_events.h"
#include "services/crash_reports/firebase_initializer.h"

namespace Corvane {

/// Tells the makers what happens in the game. There is one for the whole run, whatever state is played; before it is
/// there, nothing is told.
class AnalyticsController : public StateController<AnalyticsController> {
 public:
  using Parameters = Analytics::Parameters;

  // Advertisements
  static constexpr AnalyticsEvent AdTryShow{"ad_try_show"}, AdVideoOpen{"ad_opened"}, AdVideoClose{"ad_closed"},
      AdStarted{"ad_started"}, AdEnded{"ad_ended"}, AdRewardedEvent{"ad_reward"}, AdShowFailed{"ad_failed"},
      AdGainReward{"ad_gain_reward"}, UpgradeAdSpeedup{"upgrade_ad_speedup"}, UpgradeAdSpeedupB{"upgrade_ad_speedup_b"};
  // Levels
  static constexpr AnalyticsLevelEvent LevelStarted{"level_start", "level_start"},
      LevelWin{"level_win", "level_complete"}, LevelLose{"level_lose", "level_fail"},
      LevelQuit{"level_quit", "level_quit"};
  static constexpr AnalyticsEvent LevelRageQuit{"level_ragequit"}, LevelBoosters{"level_boosters"},
      LevelOrders{"level_orders"}, LevelScores{"level_scores"};
  static constexpr AnalyticsEvent WinStreakStarted{"winstreak_started"}, WinStreakLevel{"winstreak_level"},
      WinStreakEnd{"winstreak_complete"};
  // What the player owns
  static constexpr AnalyticsEvent GoldFlow{"gold_flow"}, CrystalsFlow{"crystals_flow"}, BoostersFlow{"boosters_flow"},
      TokensFlow{"tokens_flow"}, UpgradeBought{"upgrade_bought"}, UpgradeReceived{"upgrade_received"},
      UpgradeSpeedup{"upgrade_speedup"};
  // Requests to the player
  static constexpr AnalyticsEvent VoteUsShown{"vote_us_shown"}, VoteUsConfirmed{"vote_us_confirmed"},
      VoteUsRejected{"vote_us_rejected"}, RateUsShown{"rate_us_shown"}, RateUsConfirmed{"rate_us_confirmed"},
      RateUsRejected{"rate_us_rejected"};

  AnalyticsController(GameState& owner, std::shared_ptr<FirebaseInitializer> firebaseInitializer);
  ~AnalyticsController() override;

  static void PurchaseEvent(float inAppPrice, const std::string& inAppISOCode, Parameters parameters);
  static void NotificationEvent(const std::string& name, const std::string& id, Parameters parameters,
                                bool withRegionAndLevel);
  /// Once for each player.
  static void PolicySignedEvent();

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Reset() override {}

 private:
  friend AnalyticsEvent;
  friend AnalyticsLevelEvent;

  static void AddBaseParameters(Parameters& parameters);
  void SendCustomEvent(const std::string& name, Parameters parameters);
  void SendLevelEvent(const AnalyticsLevelEvent& event, Parameters parameters);
  /// Waits until Firebase can be used.
  void FirebaseSendEvent(const std::string& name, const Parameters& parameters);
  /// `name` is what Firebase hears when the engine's service refuses the event.
  void EngineSendEvent(const std::string& engineName, const std::string& name, const Parameters& parameters);

  void Identify();
  void OnFirebaseInitialized();

  const std::shared_ptr<FirebaseInitializer> firebaseInitializer;
  std::vector<std::pair<std::string, Parameters>> waitingForFirebase;
  bool consentSent = false;
};

}  // namespace Corvane
