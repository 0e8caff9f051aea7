#pragma once

#include <string>

namespace Corvane {

// The menu hears these wherever it stands, and fulfils them as soon as it has nothing else to show.

struct Menu_ShowJournal {
  std::string Upgrade;  ///< Empty for the one that is recommended.
};
/// How far a welcomed player is on the way to the chest; or that this is out of date.
struct Menu_ShowReturnProgress {
  bool Wanted;
};

/// The player's hands are off the menu, or on it again.
struct Menu_BlockInterface {
  bool Blocked;
};
/// Asks whether the hotel can be looked around in. The menu answers within the call.
struct Menu_AskLookingAround {
  bool* Allowed;
};

}  // namespace Corvane
