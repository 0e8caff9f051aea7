/*
 * Names the game's analytics events as compile-time constants that are called like functions, and
 * declares the controller that brings them to the services. The two event types are friends of the
 * controller, which opens its private senders to them. Ordinary events carry one name, while level
 * events also carry the one the engine's service uses. Names and parameters bound for Firebase can
 * wait in a queue that the controller owns.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "save/state_controller.h"
#include "services/analytics/analytics_events.h"
#include "services/analytics/analytics_utils.h"
#include "services/crash_reports/firebase_initializer.h"

namespace Corvane {

/// Tells the makers what happens in the game. There is one for the whole run, whatever state is played; before it is
/// there, nothing is told.
class AnalyticsController : public StateController<AnalyticsController> {
 public:
  using Event = AnalyticsUtils::Event;
  using Parameters = Analytics::Parameters;

  // Advertisements
  static constexpr AnalyticsEvent AdTryShow{Event::AdTryShow}, AdVideoOpen{Event::AdOpen}, AdVideoClose{Event::AdClose},
      AdStarted{Event::AdStarted}, AdEnded{Event::AdEnded}, AdRewardedEvent{Event::AdReward},
      AdShowFailed{Event::AdFailed}, AdGainReward{Event::AdGainReward}, UpgradeAdSpeedup{Event::UpgradeAdSpeedup},
      UpgradeAdSpeedupB{Event::UpgradeAdSpeedupB};
  // Levels
  static constexpr AnalyticsLevelEvent LevelStarted{Event::LevelStart, "level_start"},
      LevelWin{Event::LevelWin, "level_complete"}, LevelLose{Event::LevelLose, "level_fail"},
      LevelQuit{Event::LevelQuit, "level_quit"};
  // These carry no name for the engine's service, unlike the four above: a rage quit is
  // "level_ragequit", whereas LevelQuit has both "level_quit" names.
  static constexpr AnalyticsEvent LevelRageQuit{Event::LevelRageQuit}, LevelBoosters{Event::LevelBoosters},
      LevelOrders{Event::LevelOrders}, LevelScores{Event::LevelScores};
  static constexpr AnalyticsEvent WinStreakStarted{Event::WinStreakStart}, WinStreakLevel{Event::WinStreakLevel},
      WinStreakEnd{Event::WinStreakEnd};
  // What the player owns
  static constexpr AnalyticsEvent GoldFlow{Event::ResorcesGoldFlow}, CrystalsFlow{Event::ResorcesCrystalFlow},
      BoostersFlow{Event::ResorcesBoostersFlow}, TokensFlow{Event::ResorcesTokensFlow},
      UpgradeBought{Event::UpgradeBought}, UpgradeReceived{Event::UpgradeReceived},
      UpgradeSpeedup{Event::UpgradeSpeedup};
  // Requests to the player
  static constexpr AnalyticsEvent VoteUsShown{Event::VoteUsShown}, VoteUsConfirmed{Event::VoteUsConfirmed},
      VoteUsRejected{Event::VoteUsRejected}, RateUsShown{Event::RateUsShown}, RateUsConfirmed{Event::RateUsConfirmed},
      RateUsRejected{Event::RateUsRejected};

  AnalyticsController(GameState& owner, std::shared_ptr<FirebaseInitializer> firebaseInitializer);
  ~AnalyticsController() override;

  // The parameters come by value, so entries can be added for the event without changing the
  // caller's own set.
  static void PurchaseEvent(float inAppPrice, const std::string& inAppISOCode, Parameters parameters);
  static void NotificationEvent(const std::string& name, const std::string& id, Parameters parameters,
                                bool withRegionAndLevel);
  /// Once for each player.
  static void PolicySignedEvent();

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  // A reset does nothing here: events still queued for Firebase and the consent flag stay as they
  // are.
  void Reset() override {}

 private:
  friend AnalyticsEvent;
  friend AnalyticsLevelEvent;

  // Works on the caller's set in place, so a sender must call it on its own copy, before handing
  // that on.
  static void AddBaseParameters(Parameters& parameters);
  void SendCustomEvent(const std::string& name, Parameters parameters);
  // Takes the whole event because both names are needed: LevelWin is "level_win", but
  // "level_complete" to the engine's service.
  void SendLevelEvent(const AnalyticsLevelEvent& event, Parameters parameters);
  /// Waits until Firebase can be used.
  void FirebaseSendEvent(const std::string& name, const Parameters& parameters);
  /// `name` is what Firebase hears when the engine's service refuses the event.
  void EngineSendEvent(const std::string& engineName, const std::string& name, const Parameters& parameters);

  void Identify();
  void OnFirebaseInitialized();

  // Shared and never replaced, so the initializer lives at least as long as this controller.
  const std::shared_ptr<FirebaseInitializer> firebaseInitializer;
  // Holds names and parameters by value, since the caller's are gone by the time Firebase is
  // ready.
  std::vector<std::pair<std::string, Parameters>> waitingForFirebase;
  bool consentSent = false;
};

}  // namespace Corvane
