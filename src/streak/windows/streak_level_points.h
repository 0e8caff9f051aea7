#pragma once

#include "engine/collections/object_pool.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"

namespace Corvane {

/// A piece of the way through a win streak, from one milestone to the next: a bar that fills with each win, and a point
/// for each level between the two.
class StreakLevelPoints : public engine::Component {
 public:
  static void Describe(engine::Type<StreakLevelPoints>& type);

  void SetPoints(int prevMilestoneLevel, int currentLevel, int nextMilestoneLevel);
  /// Fills the bar up to there.
  void MoveTo(int currentLevel);

  void OnDeactivate() override { filling.Complete(); }

 private:
  float PartOf(int level) const;
  void ShowReached(int currentLevel);

  engine::Ref<engine::Image> fill;
  engine::Ref<engine::ObjectPool> points;
  float widthOfLevel = 0;  ///< Above 0 the bar is as long as its levels.

  int from = 0, to = 1;
  engine::Tween filling;
};

}  // namespace Corvane
