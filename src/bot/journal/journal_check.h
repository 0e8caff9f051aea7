#pragma once

#include <string>

namespace Corvane {

/// Whether the player's state is what the bot's journal tells of: the money and levels of its last row, and of all
/// changes together. Empty when it is, else what differs.
std::string CompareJournalWithState();

}  // namespace Corvane
