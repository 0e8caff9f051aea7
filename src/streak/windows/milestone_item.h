#pragma once

#include "engine/animation/clip_player.h"
#include "engine/ui/text.h"

namespace Corvane {

/// A level of a win streak from which on there are more golden orders.
class MilestoneItem : public engine::Component {
 public:
  static void Describe(engine::Type<MilestoneItem>& type);

  void Set(int level, int ordersCount, bool checkEnabled);
  /// The player has just arrived there.
  void ShowCheckboxAnim();
  /// Its number of golden orders is that of the next level to play.
  void SayNow();

  int Level = 0;

 private:
  engine::Ref<engine::Text> levelLabel, ordersLabel;
  engine::Ref<engine::SceneObject> checkRoot;
};

/// The end of a win streak, with the chest that waits there.
class RewardItem : public engine::Component {
 public:
  static void Describe(engine::Type<RewardItem>& type);
  void Set(int level, const std::string& eventType);

 private:
  engine::Ref<engine::Text> levelLabel;
  engine::Ref<engine::SceneObject> rewardPosition;
};

}  // namespace Corvane
