#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "hotel/comments/comments_config.h"
#include "hotel/comments/progress_tracker.h"

namespace Corvane {

/// Something that people say once its tracker is complete.
class TrackedComment {
 public:
  /// `ready` is told each time when the tracker reports that it is complete.
  TrackedComment(TrackedCommentConfig& config, std::function<void(TrackedComment&)> ready);

  TrackedCommentConfig& Config;

  /// Neither reset meanwhile nor out of date.
  bool IsDue() const { return tracker && tracker->IsCompleted() && !IsExpired(); }
  /// The other one need not be said any more.
  bool Cancels(const TrackedComment& other) const;
  void Reset();
  /// It was said, or never will be: if it may come more than once, its tracker begins anew.
  void Used();
  void Stop();

  void Load(pugi::xml_node trackers);
  void Save(pugi::xml_node trackers) const;

 private:
  bool IsExpired() const;
  void HandleTrackerChanged(IProgressTracker& changed);

  std::shared_ptr<IProgressTracker> tracker;  ///< Null when its configuration makes none.
  std::function<void(TrackedComment&)> ready;
  double completedTime = 0;
};

/// What is to be said, the most important last.
class ReadyCommentsQueue {
 public:
  bool Empty() const { return comments.empty(); }
  void Enqueue(TrackedComment& comment);
  /// The next one that is still due; null when there is none.
  TrackedComment* Dequeue();
  void Clear();

 private:
  std::vector<TrackedComment*> comments;
};

}  // namespace Corvane
