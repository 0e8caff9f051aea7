/*
 * Converts between trackers and XML elements: the alias picks the class, and the tracker itself
 * reads or writes the rest. Load returns null for an element it cannot use, so callers must check.
 */
#include "hotel/comments/progress_tracker_serializer.h"

#include "engine/base/log.h"
#include "hotel/comments/tracker_kinds.h"
#include "values/xml_utils.h"

namespace Corvane::ProgressTrackerSerializer {

using engine::Log;

std::shared_ptr<IProgressTracker> CreateTracker(const std::string& text) {
  TrackerAlias alias{};
  if (engine::ReadEnum(text, alias)) return MakeTracker(alias);
  // The text has already failed as an alias; this only chooses the message, so that a number is
  // reported as one.
  if (int number = 0; PlainTextToInt(text, number))
    Log::Error("Can't create progress tracker by alias: {}", number);
  else
    Log::Error("Can't parse tracker alias: {}", text);
  return nullptr;
}

std::shared_ptr<IProgressTracker> Load(pugi::xml_node node, LoadFlags flags) {
  if (!node.first_attribute()) return Log::Error("Attributes doesn't found!"), nullptr;
  if (!XmlUtils::HasAttrValue(node, "alias")) return Log::Warning("Id doesn't found!"), nullptr;
  std::shared_ptr<IProgressTracker> tracker = CreateTracker(node.attribute("alias").value());
  if (!tracker) return nullptr;
  // Must precede Load, which consults these flags to decide whether configuration, progress or
  // both are read.
  tracker->loadFlags = flags;
  tracker->Load(node);
  return tracker;
}

pugi::xml_node Save(pugi::xml_node parent, IProgressTracker& tracker, const std::string& id) {
  pugi::xml_node element = parent.append_child("progressTracker");
  XmlUtils::AddAttrValue(element, "alias", tracker.Alias());
  XmlUtils::AddAttrValue(element, "id", id);
  tracker.Save(element);
  return element;
}

}  // namespace Corvane::ProgressTrackerSerializer
