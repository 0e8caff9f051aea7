#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/ui/text.h"

namespace Corvane {

class BalanceCoinsWidget;
class BalanceCrystalWidget;
struct ProgressRewardInfo;

/// One day of the daily bonus. The last one is hidden by a puzzle, which loses a piece a day.
class DailyBonusRewardItem : public engine::Component {
 public:
  static void Describe(engine::Type<DailyBonusRewardItem>& type);

  void Set(const ProgressRewardInfo& progressReward, bool isCurrent, bool isCollected, bool isLast, int dayCount);
  void UpdatePuzzle(int currentTier);
  /// What it holds has been paid, and flies to the balances.
  void Collect(const ProgressRewardInfo& progressReward, BalanceCoinsWidget& coinsTarget,
               BalanceCrystalWidget& crystalTarget);

  // Called by its animator

  void PlayPop();
  void HideWindow();

  void OnActivate() override;

 private:
  using Part = engine::Ref<engine::SceneObject>;

  Part coins, crystals;                        ///< Each with a label for how many.
  Part currentPad, prevPad, nextPad, lastPad;  ///< What it stands on: today's, collected, to come, the last one.
  Part tick;                                   ///< It has been collected.
  Part backBottomActive, backBottomNotActive;
  std::vector<Part> puzzleParts;
  Part puzzleLine;                 ///< Around the puzzle, as long as there is any.
  std::vector<Part> descriptions;  ///< What is not told of the days to come.
  /// The captions with the number of the day, and those that are shown today.
  std::vector<engine::Ref<engine::TermParameters>> titleParams, titleParamsActive;
  bool IsOrange = false;  ///< Today's.
};

}  // namespace Corvane
