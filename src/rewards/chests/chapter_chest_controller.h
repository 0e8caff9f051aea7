#pragma once

#include <memory>

#include "configuration/level_id.h"
#include "rewards/reward_content.h"
#include "save/state_controller.h"

namespace Corvane {

/// Chapters promise chests along their levels. This keeps the one that the last won level has earned until the player
/// takes it.
class ChapterChestController : public StateController<ChapterChestController> {
 public:
  using StateController::StateController;

  /// A level was won. It earns its chest, or none; one that still waits is paid before.
  void CheckReward(const LevelId& won);
  /// Whether a chest waits for the player.
  bool IsRewardTime() const { return currentRewardInfo && currentRewardInfo->active; }
  /// What the last won level has earned, also when it has been taken; null for a new player. What somebody adds to its
  /// content is paid, too.
  const std::shared_ptr<ProgressRewardInfo>& GetRewardInfo() const { return currentRewardInfo; }
  /// Whether it is the last one of its chapter.
  bool IsBig() const { return isBig; }
  /// Pays the chest that waits, once.
  void GainReward();
  /// For testers.
  void SetDebugReward(const ProgressRewardInfo& reward);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  std::shared_ptr<ProgressRewardInfo> currentRewardInfo;  ///< A copy: the configuration stays as it is.
  int rewardsCollected = 0;
  bool isBig = false;
};

}  // namespace Corvane
