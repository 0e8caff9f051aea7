#include "events/meta_events.h"

#include "core/configuration/confs_holder.h"

namespace Corvane {

static const RegionInfo* RegionAt(int index) {
  return ConfsHolder::Current() ? ConfsHolder::Current()->TryGetRegionByIndex(index) : nullptr;
}

Region_Changed::Region_Changed(int oldIndex, int newIndex)
    : OldIndex(oldIndex), NewIndex(newIndex), OldRegionInfo(RegionAt(oldIndex)), NewRegionInfo(RegionAt(newIndex)) {}

}  // namespace Corvane
