/*
 * Two level events swap two groups of objects: preparing a level activates one and deactivates the
 * other, and leaving it does the reverse.
 */
#include "hotel/decorations/level_scenery.h"

#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void LevelScenery::Describe(engine::Type<LevelScenery>& type) {
  type.Field("inLevels", &LevelScenery::inLevels).Field("betweenLevels", &LevelScenery::betweenLevels);
}

// Show is not called here, so both groups stay as they are until the first event.
void LevelScenery::OnCreate() {
  EventManager::Subscribe(this, &LevelScenery::OnLevelPrepare);
  EventManager::Subscribe(this, &LevelScenery::OnLevelOut);
}

void LevelScenery::Show(bool level) {
  for (const auto& one : inLevels)
    if (one) one->SetActive(level);
  for (const auto& one : betweenLevels)
    if (one) one->SetActive(!level);
}

}  // namespace Corvane
