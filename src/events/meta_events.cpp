/*
 * Fills in the parts of two events that their senders need not know: the region of a coin change
 * and the configuration entries of a region change.
 */
#include "events/meta_events.h"

#include "configuration/confs_holder.h"
#include "values/game_answers.h"

namespace Corvane {

Coins_CountChange::Coins_CountChange(int coins, int diff, std::string reason)
    : Coins_CountChange(coins, diff, GameAnswers::Get().currentLevel().region, std::move(reason)) {}

Coins_CountChange::Coins_CountChange(int coins, int diff, int region, std::string reason)
    : Coins(coins), Diff(diff), Region(region), Reason(std::move(reason)) {}

// Null without a current ConfsHolder, so the event can still be made and carries both indexes.
static const RegionInfo* RegionAt(int index) {
  return ConfsHolder::Current() ? ConfsHolder::Current()->TryGetRegionByIndex(index) : nullptr;
}

Region_Changed::Region_Changed(int oldIndex, int newIndex)
    : OldIndex(oldIndex), NewIndex(newIndex), OldRegionInfo(RegionAt(oldIndex)), NewRegionInfo(RegionAt(newIndex)) {}

}  // namespace Corvane
