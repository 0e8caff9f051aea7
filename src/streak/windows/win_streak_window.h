#pragma once

#include <vector>

#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

class MilestoneItem;
class StreakLevelPoints;
class WinStreakConfig;

/// The way through the win streak: its milestones with their golden orders, and the chest at the end. The player sees
/// how far it is from the last visit to now.
class WinStreakWindow : public WindowController {
 public:
  static void Describe(engine::Type<WinStreakWindow>& type);

  /// The player has come further since it was last open.
  static bool HasNews();

 protected:
  void HandleWindowShown() override;

 private:
  void BuildStrip(const WinStreakConfig& config);
  void AddPoints(int from, int to);
  void AddMilestone(int level, int ordersCount);
  /// Where the strip has to be for an object to stand in the middle of the view, from 0 to 1.
  float ScrollPositionOf(const engine::SceneObject& item) const;
  engine::Routine ShowAnimRoutine(std::string eventType);

  engine::Ref<engine::SceneObject> milestonesContent;
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Template *milestoneItem = nullptr, *levelPoints = nullptr, *rewardItem = nullptr;
  engine::Ref<engine::Text> messageLabel;
  engine::Ref<engine::Image> bgImage;
  float moveContentAnimTime = 0.5f;
  float firstMoveContentAnimTime = 1;  ///< When the streak is new.

  std::vector<engine::Ref<MilestoneItem>> items;
  std::vector<engine::Ref<StreakLevelPoints>> segments;
};

}  // namespace Corvane
