/*
 * Ties a configured comment to its tracker and queues the comments whose trackers are complete. A
 * completion report stamps the time and calls `ready`; the queue later hands out what is still
 * due. Cancelling resets a tracker but leaves its comment queued, to be dropped on Dequeue.
 */
#include "hotel/comments/tracked_comment.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "hotel/comments/progress_tracker_serializer.h"
#include "values/xml_utils.h"

namespace Corvane {

// The configuration is held by reference and must outlive the comment. Listening starts before
// OnEnable, so no report is missed.
TrackedComment::TrackedComment(TrackedCommentConfig& config, std::function<void(TrackedComment&)> ready)
    : Config(config), ready(std::move(ready)) {
  if (config.trackerConfig)
    tracker = ProgressTrackerSerializer::Load(config.trackerConfig->document_element(), LoadConfigs);
  if (!tracker) {
    engine::Log::Error("Failed to load tracker from trackerConfig. Id: {}", config.id);
    return;
  }
  tracker->OnChanged.Add(this, &TrackedComment::HandleTrackerChanged);
  tracker->OnEnable();
}

bool TrackedComment::IsExpired() const { return engine::Clock::Get().RealTime() - completedTime > Config.expiration; }

bool TrackedComment::Cancels(const TrackedComment& other) const {
  return std::ranges::count(Config.resetCommentsList, other.Config.id) > 0;
}

void TrackedComment::HandleTrackerChanged(IProgressTracker& changed) {
  if (!changed.IsCompleted()) return;
  // A tracker that stays complete and reports again renews this time, which postpones expiry.
  completedTime = engine::Clock::Get().RealTime();
  ready(*this);
}

void TrackedComment::Reset() { tracker->Reset(); }

void TrackedComment::Used() {
  if (Config.resetOnTriggered) Reset();
}

void TrackedComment::Stop() {
  if (tracker) tracker->OnDisable();
}

void TrackedComment::Load(pugi::xml_node trackers) {
  if (!tracker) return;
  const std::string kind = engine::EnumName(tracker->Alias());  // The range below doesn't keep it.
  for (pugi::xml_node child : trackers.children(kind.c_str())) {
    if (XmlUtils::GetAttrValue(child, "id", "") != Config.id) continue;
    // The configuration came from the constructor, so only progress is taken from the save.
    tracker->loadFlags = LoadProgress;
    tracker->Load(child);
  }
}

void TrackedComment::Save(pugi::xml_node trackers) const {
  if (!tracker || !Config.saveProgress || (tracker->IsCompleted() && IsExpired())) return;
  pugi::xml_node element = trackers.append_child(engine::EnumName(tracker->Alias()).c_str());
  XmlUtils::AddAttrValue(element, "id", Config.id);
  tracker->Save(element);
}

// The queue

void ReadyCommentsQueue::Enqueue(TrackedComment& comment) {
  if (std::ranges::count(comments, &comment)) return;
  if (std::ranges::any_of(comments, [&](const auto* one) { return one->IsDue() && one->Cancels(comment); }))
    return comment.Used();
  for (TrackedComment* one : comments)
    if (comment.Cancels(*one)) one->Reset();
  // Of equal ones the one that came first is said first.
  const auto priority = [](const TrackedComment* one) { return one->Config.priority; };
  // Dequeue takes from the back, so a new 3 put into 1, 3, 5 goes before the old 3 and is said
  // after it.
  comments.insert(std::ranges::lower_bound(comments, comment.Config.priority, {}, priority), &comment);
}

TrackedComment* ReadyCommentsQueue::Dequeue() {
  while (!comments.empty()) {
    TrackedComment* next = comments.back();
    comments.pop_back();
    // Asked before Used, which may reset the tracker and so make the comment look no longer due.
    const bool due = next->IsDue();
    next->Used();
    if (due) return next;
  }
  return nullptr;
}

void ReadyCommentsQueue::Clear() {
  // The member is emptied first, so the loop walks a list of its own while trackers are reset.
  for (TrackedComment* one : std::exchange(comments, {})) one->Used();
}

}  // namespace Corvane
