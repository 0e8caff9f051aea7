/*
 * Checks the bot's journal against the player by building the same phrase of coins, crystals and
 * levels three times: from the last row, from the starting money plus all recorded changes and
 * wins, and from the controllers. Equal phrases give an empty result.
 */
#include "bot/journal/journal_check.h"

#include <fmt/format.h>

#include <fstream>
#include <vector>

#include "bot/journal/bot_event_handler.h"
#include "engine/base/services.h"
#include "engine/base/text.h"
#include "engine/system/application.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"

namespace Corvane {

std::string CompareJournalWithState() {
  // Comes before the file is opened, as rows written after the reading would be missed.
  engine::Services::Get().Find<BotEventHandler>().Settle(std::chrono::seconds(10));
  // The order of the fields in a row. Each row needs at least seven, because Details is read
  // without a look at the size.
  enum Column { Name, Time, Coins, Crystals, Location, Level, Details };
  std::ifstream file(engine::Application::Get().DataFolder() / "BotJournal.csv");
  std::string line;
  // The first line is dropped, so it never counts as a row.
  std::getline(file, line);
  std::vector<std::string> row;
  int coins = BalanceController::InitialCoins(0), crystals = BalanceController::InitialCryst, wins = 0;
  while (std::getline(file, line)) {
    const auto fields = engine::Split(line, ';');
    row.assign(fields.begin(), fields.end());
    wins += row[Name] == "LevelWin";
    // The last "Diff: " counts, and 6 is its length: "Diff: -50" adds -50. Rows with a difference
    // go to the crystals unless they are named GoldCountChange.
    const size_t diff = row[Details].rfind("Diff: ");
    if (diff == std::string::npos) continue;
    (row[Name] == "GoldCountChange" ? coins : crystals) += std::stoi(row[Details].substr(diff + 6));
  }
  // The loop leaves the last row here. A file that could not be opened also ends up empty.
  if (row.empty()) return "there is no journal";
  const std::string last = fmt::format("{} coins, {} crystals, {} levels", row[Coins], row[Crystals], row[Level]);
  const std::string sum = fmt::format("{} coins, {} crystals, {} levels", coins, crystals, wins);
  const std::string state =
      fmt::format("{} coins, {} crystals, {} levels", BalanceController::Instance()->Coins(),
                  BalanceController::Instance()->Cryst(), ProgressController::Instance()->LevelId().level);
  // Wins are compared with the level index, so the journal must reach back to level 0: after three
  // wins the index has to be 3.
  if (last == state && sum == state) return "";
  return fmt::format("the player has {}; the journal ends with {}, and its changes make {}", state, last, sum);
}

}  // namespace Corvane
