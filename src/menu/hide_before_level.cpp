/*
 * Hides its object at start while the lock is closed, and looks again after each completed level
 * to show it.
 */
#include "menu/hide_before_level.h"

#include "configuration/confs_holder.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void HideBeforeLevel::Describe(engine::Type<HideBeforeLevel>& type) { type.Field("lockId", &HideBeforeLevel::lockId); }

// Without a configuration nothing counts as locked, so the object simply stays visible.
bool HideBeforeLevel::IsLocked() const { return ConfsHolder::Current() && ConfsHolder::Current()->IsLocked(lockId); }

void HideBeforeLevel::OnStart() {
  if (!IsLocked()) return;
  Object().SetActive(false);
  EventManager::Subscribe(this, &HideBeforeLevel::OnLevelComplete);
}

void HideBeforeLevel::OnLevelComplete(const Level_Complete&) {
  if (!IsLocked()) Object().SetActive(true);
}

}  // namespace Corvane
