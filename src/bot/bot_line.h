#pragma once

#include <string>

namespace engine {
class ScriptLines;
}

namespace Corvane {

/// Lets scripts switch the bot on, wherever the game is just now: `bot levels=3` agrees to the terms, finds its way to
/// the hotel, plays three levels, and goes on with the script when it is back in the menu.
///
/// For each level it prints a line: its number, won or lost, score, goal, seconds, and what it was lost for. When the
/// game does not go on any more, the script fails. The journal is in "BotJournal.csv" in the player's folder.
void AddBotLine(engine::ScriptLines& lines);
/// What else the line may say.
std::string BotLineHelp();

}  // namespace Corvane
