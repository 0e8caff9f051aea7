#pragma once

#include <string>
#include <utility>
#include <vector>

namespace engine {
class SceneObject;
}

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

// What the player has just got or seen there

namespace DailyBonus {
struct RewardReceived {
  RewardReceived(int tier, bool onLevelStart) : Tier(tier), OnLevelStart(onLevelStart) {}
  int Tier;           ///< The place on the ladder that was paid.
  bool OnLevelStart;  ///< It was the first thing that the menu had to show.
};
}  // namespace DailyBonus

/// The new look of an upgrade has landed in the hotel.
struct UpgradeLanded {
  std::string UpgradeKey;
  int TierBefore;  ///< Below 0 for what was not there.
  engine::SceneObject* Middle;
  engine::Vec2 Extents;
};

/// Told when all of a reveal was seen.
struct UpgradeAnimShown {
  explicit UpgradeAnimShown(std::vector<std::string> keys)
      : UpgradeKeys(std::move(keys)), Count(int(UpgradeKeys.size())) {}
  std::vector<std::string> UpgradeKeys;
  int Count;
};

}  // namespace Corvane
