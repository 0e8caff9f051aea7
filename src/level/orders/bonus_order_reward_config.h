#pragma once

#include "level/orders/order.h"
#include "values/inplaceable.h"

namespace Corvane {

/// A reward for orders together with a bonus, either of which may follow an upgrade.
class BonusOrderRewardConfig : public engine::Asset, public IValueProvider<Order::RewardConfig> {
 public:
  static void Describe(engine::Type<BonusOrderRewardConfig>& type) {
    type.Field("rewardConfig", &BonusOrderRewardConfig::rewardConfig).Field("bonus", &BonusOrderRewardConfig::bonus);
  }
  Order::RewardConfig Value() const override {
    Order::RewardConfig reward = rewardConfig.Value();
    reward.Apply(bonus.Value());
    return reward;
  }

 private:
  Inplaceable<Order::RewardConfig> rewardConfig;
  Inplaceable<Modifier> bonus;
};

}  // namespace Corvane
