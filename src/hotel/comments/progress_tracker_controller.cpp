/*
 * Keeps progress trackers by id, passes their changes on as global events and carries them through
 * the saved state. Load rebuilds trackers through the serializer and registers them as an outside
 * owner would.
 */
#include "hotel/comments/progress_tracker_controller.h"

#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "hotel/comments/progress_tracker_serializer.h"
#include "values/xml_utils.h"

namespace Corvane {

void ProgressTrackerController::Register(std::shared_ptr<IProgressTracker> tracker, const std::string& id) {
  tracker->OnChanged.Add(this, &ProgressTrackerController::HandleTrackerChanged);
  trackers[id] = std::move(tracker);
}

std::shared_ptr<IProgressTracker> ProgressTrackerController::TryGetTracker(const std::string& id) const {
  const auto* found = trackers.Find(id);
  return found ? *found : nullptr;
}

// The event goes out first, so completion itself is still announced. After that the tracker is
// silent here, even if it is reset, until it is registered again.
void ProgressTrackerController::HandleTrackerChanged(IProgressTracker& tracker) {
  EventManager::Fire(ProgressTrackerChanged{&tracker});
  if (tracker.IsCompleted()) tracker.OnChanged.Remove(this, &ProgressTrackerController::HandleTrackerChanged);
}

void ProgressTrackerController::Load(pugi::xml_node node) {
  for (pugi::xml_node child : node.child("trackers").children()) {
    // Loading comes before Register attaches the listener, so a change told while loading raises
    // no event here.
    std::shared_ptr<IProgressTracker> tracker = ProgressTrackerSerializer::Load(child, LoadAll);
    if (!tracker) continue;
    if (XmlUtils::HasAttrValue(child, "id"))
      Register(std::move(tracker), child.attribute("id").value());
    else
      engine::Log::Error("Tracker id doesn't found!");
  }
}

void ProgressTrackerController::Save(pugi::xml_node element) {
  pugi::xml_node list = element.append_child("trackers");
  for (const auto& [id, tracker] : trackers) ProgressTrackerSerializer::Save(list, *tracker, id);
}

}  // namespace Corvane
