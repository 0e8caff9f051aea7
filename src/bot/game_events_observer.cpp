/*
 * Turns game events into rows of the bot's journal and into requests to the bot. At the end of a
 * level it updates the win or loss count, gathers the result into one row, and asks for help if
 * the losing streak is long enough. Changes of coins and crystals get a row each. The streak, the
 * settings, the journal and the requests all live in the `SharedParams` that it shares with the
 * bot.
 */
#include "bot/game_events_observer.h"

#include "engine/base/format.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "level/flow/level_stats.h"
#include "level/objectives/objectives_controller.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

using engine::Format;
using enum CustomParameter;

static constexpr engine::Color Green{0.6f, 1, 0.6f}, Red{1, 0.49f, 0.57f}, Yellow{1, 0.96f, 0.6f};

// Keeps a reference, so the parameters have to outlive the observer. In `AutoBot` they do, being
// declared before it.
GameEventsObserver::GameEventsObserver(SharedParams& sharedParams) : sharedParams(sharedParams) {
  EventManager::Subscribe(this, &GameEventsObserver::HandleGameEnd);
  EventManager::Subscribe(this, &GameEventsObserver::HandleCoinsCountChange);
  EventManager::Subscribe(this, &GameEventsObserver::HandleCrystCountChange);
}

// The event manager must not keep a pointer to a destroyed observer.
GameEventsObserver::~GameEventsObserver() { EventManager::Drop(this); }

std::string GameEventsObserver::JournalUpgrades() {
  std::string text;
  for (const auto& [key, upgrade] : ProgressController::Instance()->Upgrades()->All()) {
    // Adds the current tier only if the key is new, and otherwise leaves the old one for the
    // comparison. An upgrade seen for the first time therefore gets no "!".
    const auto [known, isNew] = lastUpgrades.try_emplace(key, upgrade->Tier());
    text += Format("{0}{1}:{2}\n", known->second == upgrade->Tier() ? "" : "!", upgrade->Name, upgrade->Tier());
    // Has to follow the comparison. An upgrade going from tier 1 to 2 is written once with "!" and
    // as 2, and the next time without it.
    known->second = upgrade->Tier();
  }
  return text;
}

void GameEventsObserver::HandleGameEnd(const Level_End& event) {
  // Counted first, because `AskForHelp` below decides by the streak including this level.
  event.Win ? sharedParams.AddWin() : sharedParams.AddLose();
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const ITimeObjective& time = *ObjectivesController::TimeObjective;

  BotEvent row = sharedParams.Journal.Create(event.Win ? "LevelWin" : "LevelLose", event.Win ? Green : Red);
  row.SetParameter(Details, Format("TryNum: {0}", sharedParams.LoseStreak + 1))
      .SetParameter(CoinsEarned, score.GoldScore())
      .SetParameter(LikesEarned, score.LikesScore())
      .SetParameter(SmilesEarned, score.SmileScore())
      .SetParameter(CorrectCheckIn, score.MatchKeysScore());
  // Without level statistics the row is still written, just without the orders and guests.
  if (const LevelStats* stats = LevelStats::Instance())
    row.SetParameter(GreenOrders, stats->GetBubblesOnLevel(Order::Speed::FAST))
        .SetParameter(OrangeOrders, stats->GetBubblesOnLevel(Order::Speed::MEDIUM))
        .SetParameter(RedOrders, stats->GetBubblesOnLevel(Order::Speed::SLOW))
        .SetParameter(LeavedGuests, stats->LeavedGuestsCount());
  row.SetParameter(TimeLeft, time.MaxTime() - time.Time());
  if (!event.Win) row.SetParameter(LoseReason, LevelStats::GetLoseReasonString());
  // Call it once per level end: it also stores the tiers, so a second call would find nothing
  // changed.
  row.SetParameter(CustomParameter::JournalUpgrades, JournalUpgrades());
  // Sends its own rows at once, so they go out before the row of this level.
  AskForHelp();
  row.Send();
}

void GameEventsObserver::AskForHelp() {
  const int losses = sharedParams.LoseStreak;
  const ConfigState& config = sharedParams.Config;
  // Runs after won levels too. With a limit of 0 this holds for any streak, which is how the
  // booster is taken along every time; with 3 it begins at the third loss in a row.
  if (losses >= config.LossesForBooster) {
    sharedParams.Require(MenuAction::UseSuperStaffBooster);
    sharedParams.Journal.Create("UseSuperStaffCommand").SetParameter(Details, Format("Lose streak {0}", losses)).Send();
  }
  // Independent of the booster, so one loss can ask for both. While sessions are emulated no
  // upgrade is forced.
  if (losses >= config.LossesForForcedUpgrade && !config.SessionEmulationEnabled) {
    sharedParams.Require(MenuAction::DoUpgradeAtAnyCost);
    sharedParams.Journal.Create("DoUpgradeAtAnyCost command")
        .SetParameter(Details, Format("Lose streak {0} > {1}", losses, config.LossesForForcedUpgrade))
        .Send();
  }
}

void GameEventsObserver::HandleCoinsCountChange(const Coins_CountChange& event) {
  TellOfMoney("Gold", event.Reason, event.Diff);
}

void GameEventsObserver::HandleCrystCountChange(const Cryst_CountChange& event) {
  TellOfMoney("Crystals", event.Reason, event.Diff);
}

void GameEventsObserver::TellOfMoney(const std::string& kind, const std::string& reason, int diff) {
  // The row is yellow either way; only the details are coloured by direction, and a difference of
  // 0 counts as a loss.
  sharedParams.Journal.Create(kind + "CountChange", Yellow)
      .SetParameter(Details, Format("{0}. Diff: {1}", reason, diff), diff > 0 ? Green : Red)
      .Send();
}

}  // namespace Corvane
