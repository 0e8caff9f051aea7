#pragma once

namespace engine {
class ScriptLines;
}

namespace Corvane {

/// Lets scripts switch the bot on, wherever the game is just now: `bot levels=3` agrees to the terms, finds its way to
/// the hotel, plays three levels, and goes on with the script when it is back in the menu.
///
///     levels=3       how many; without an end the script goes on at once, while the bot plays
///     finish=12      ends with the level after which the player has won so many
///     level=5        begins with this one, and plays it again and again
///     speed=1        of the game's time while a level is played
///     reaction=0.7   seconds from a decision to the first tap
///     booster=2      lost levels in a row after which it takes a booster; 0 is always
///     upgrade=2      lost levels in a row after which it gets an upgrade whatever that costs
///     hardcore=1     buys upgrades only after lost levels
///     sessions=3     a day, with wins=10 in each, pause=4 hours between them and sleep=8 hours at night
///
/// For each level it prints a line: its number, won or lost, score, goal, seconds, and what it was lost for. When the
/// game does not go on any more, the script fails. The journal is in "BotJournal.csv" in the player's folder.
void AddBotLine(engine::ScriptLines& lines);

}  // namespace Corvane
