#pragma once

#include <string>

#include "bot/journal/bot_event_handler.h"
#include "engine/time/date_time.h"

namespace Corvane {

/// How eagerly the bot buys upgrades: whenever one is recommended, or only after a lost level.
enum class JournalUpgradesMode { Casual, Hardcore };

/// How a player's sessions are spread over the day.
struct SessionsSchedule {
  int SessionsPerDay = 3, WinsPerSession = 10;
  int HoursBetweenSessions = 4, SleepHours = 8;

  std::string ToString() const;
};

/// The bot's settings, which stay when a scene change ends one bot and another one goes on.
struct ConfigState {
  bool LoggerEnabled = false;
  float TargetTimeScale = 10;
  Corvane::JournalUpgradesMode JournalUpgradesMode = JournalUpgradesMode::Casual;
  bool AutoFinishEnabled = false;  ///< The bot ends with a level after which the player stands at `AutoFinishLevel`.
  int AutoFinishLevel = 0;
  int LevelsLeft = -1;           ///< So many levels are played; below 0 there is no end.
  float ReactionSpeed = 0;       ///< Seconds from a decision in a level to the first tap.
  bool IsPerson = false;         ///< It has one hand, looks before each tap, and buys what the menu points out.
  bool WithoutUpgrades = false;  ///< It buys none, not even after lost levels.
  bool SessionEmulationEnabled = false;
  int LossesForBooster = 0, LossesForForcedUpgrade = 2;  ///< In a row.
  Corvane::SessionsSchedule SessionsSchedule;
};

/// What the results of levels ask of the bot while it is in the menu.
enum class MenuAction { OpenJournal, DoUpgradeAtAnyCost, UseSuperStaffBooster, WatchJournalAds };

/// What the parts of a running bot share.
class SharedParams {
 public:
  explicit SharedParams(BotEventHandler& journal);

  void AddWin();
  void AddLose();

  void Require(MenuAction action) { requiredMenuActions |= Bit(action); }
  void Forget(MenuAction action) { requiredMenuActions &= ~Bit(action); }
  bool IsRequired(MenuAction action) const { return requiredMenuActions & Bit(action); }

  /// Lets the time until the next session pass at once. False, and nothing changes, while there is no game.
  bool WaitNextSession();
  /// The journal's last row.
  void HandleDestroy();

  ConfigState Config;
  BotEventHandler& Journal;
  int LoseCount = 0, LoseStreak = 0, WinCount = 0, WinStreak = 0;
  int SessionWins = 0, SessionLosses = 0;
  int SessionNum = 0;                  ///< Within the day.
  bool JournalAdsUnavailable = false;  ///< Until the next level: no film hastens a delivery any more.

 private:
  static unsigned Bit(MenuAction action) { return 1u << unsigned(action); }
  void CountLevel() {
    if (Config.LevelsLeft > 0) --Config.LevelsLeft;
  }
  bool WaitTime(int hours);

  unsigned requiredMenuActions = 0;
  engine::LocalTime startDate;
  engine::Ticks skippedTime{};
};

}  // namespace Corvane
