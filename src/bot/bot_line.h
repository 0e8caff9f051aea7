#pragma once

namespace engine {
class ScriptLines;
}

namespace Corvane {

/// Lets scripts switch the bot on. In the menu, `bot levels=3` plays the next three levels.
///
///     levels=3       how many; without it the script goes on at once, and presses Play itself
///     level=5        begins with this one, and plays it again and again
///     reaction=0.7   seconds from a decision to the first tap
///
/// For each level it prints a line: its number, won or lost, score, goal, seconds, and what it was lost for.
void AddBotLine(engine::ScriptLines& lines);

}  // namespace Corvane
