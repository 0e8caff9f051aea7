#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "windows/command_creator.h"

namespace Corvane {

class BalanceCoinsWidget;
class BalanceCrystalWidget;
class DailyBonusRewardItem;

/// The ladder of daily rewards: those collected, today's, and those to come.
class DailyBonusWindow : public engine::Component, public ICommandCreatorHolder, ICommandCreator {
 public:
  static void Describe(engine::Type<DailyBonusWindow>& type);

  /// Takes today's reward, once. Any tap does so.
  void GainReward();
  ICommandCreator* CommandCreator() override { return this; }

  void OnActivate() override;

 private:
  BackCommand CreateCommand() override;

  std::vector<engine::Ref<DailyBonusRewardItem>> rewardItems;  ///< One for each day of the ladder.
  engine::Ref<BalanceCoinsWidget> CoinsTarget;
  engine::Ref<BalanceCrystalWidget> CrystTarget;
  int tier = 0;
  bool once = false;
};

}  // namespace Corvane
