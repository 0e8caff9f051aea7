#pragma once

#include <map>
#include <string>

#include "bot/shared_params.h"

namespace Corvane {

struct Coins_CountChange;
struct Cryst_CountChange;
struct Level_End;

/// Writes into the journal how levels ended and how money came and went. After lost levels it asks the bot to make the
/// next one easier.
class GameEventsObserver {
 public:
  explicit GameEventsObserver(SharedParams& sharedParams);
  ~GameEventsObserver();

 private:
  void HandleGameEnd(const Level_End& event);
  /// After so many lost levels the bot is to make the next one easier.
  void AskForHelp();
  void HandleCoinsCountChange(const Coins_CountChange& event);
  void HandleCrystCountChange(const Cryst_CountChange& event);
  /// One line for each upgrade, with "!" before those that have changed since the last level.
  std::string JournalUpgrades();
  void TellOfMoney(const std::string& kind, const std::string& reason, int diff);

  SharedParams& sharedParams;
  std::map<std::string, int> lastUpgrades;  ///< The tiers that the journal knows.
};

}  // namespace Corvane
