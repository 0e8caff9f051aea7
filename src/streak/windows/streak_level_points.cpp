/*
 * Lays out one piece of the way through a win streak and moves its bar. `SetPoints` fixes the two
 * ends that `PartOf` measures against, so it has to come before `MoveTo`. The points are marked at
 * once by the first, and only when the bar has arrived by the second.
 */
#include "streak/windows/streak_level_points.h"

#include <algorithm>

#include "engine/scene/rectangle.h"
#include "engine/time/moves.h"

namespace Corvane {

void StreakLevelPoints::Describe(engine::Type<StreakLevelPoints>& type) {
  type.Field("fill", &StreakLevelPoints::fill)
      .Field("points", &StreakLevelPoints::points)
      .Field("widthOfLevel", &StreakLevelPoints::widthOfLevel);
}

// With ends at 3 and 8, level 5 gives 2 / 5 = 0.4. Levels outside give 0 or 1, and equal ends
// divide by 1 instead of 0.
float StreakLevelPoints::PartOf(int level) const {
  return std::clamp(float(level - from) / float(std::max(1, to - from)), 0.0f, 1.0f);
}

void StreakLevelPoints::SetPoints(int prevMilestoneLevel, int currentLevel, int nextMilestoneLevel) {
  filling.Kill();
  from = prevMilestoneLevel;
  to = nextMilestoneLevel;
  engine::Rectangle& bar = *Object().InterfaceRectangle();
  if (widthOfLevel > 0) bar.SetSize({widthOfLevel * float(to - from), bar.Size().y});
  for (const auto& point : points->Object().Children()) point->SetActive(false);
  // The ends get no point of their own: from 3 to 8 there are points for 4, 5, 6 and 7.
  for (int level = from + 1; level < to; ++level) {
    engine::SceneObject& point = points->Get();
    point.SetActive(true);
    point.InterfaceRectangle()->SetAnchors({PartOf(level), 0.5f}, {PartOf(level), 0.5f});
    point.InterfaceRectangle()->SetAnchoredPosition({});
  }
  fill->SetFillAmount(PartOf(currentLevel));
  ShowReached(currentLevel);
}

// The first active child stands for `from + 1`, so the children must keep the order in which
// `SetPoints` placed them.
void StreakLevelPoints::ShowReached(int currentLevel) {
  int level = from;
  for (const auto& point : points->Object().Children()) {
    if (!point->ActiveSelf()) continue;
    const bool reached = currentLevel >= ++level;
    point->Find("Reached")->SetActive(reached);
    point->Find("NotReached")->SetActive(!reached);
  }
}

void StreakLevelPoints::MoveTo(int currentLevel) {
  if (fill->FillAmount() == PartOf(currentLevel)) return;
  filling.Kill();
  filling = engine::FillTo(*fill, PartOf(currentLevel), 0.5f)
                .OnComplete(this, [currentLevel](StreakLevelPoints* self) { self->ShowReached(currentLevel); })
                .Play();
}

}  // namespace Corvane
