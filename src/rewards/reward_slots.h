#pragma once

#include <string>
#include <vector>

#include "engine/scene/template.h"
#include "rewards/chests/chest_reward_place_holder.h"

namespace Corvane {

class BalanceCoinsWidget;
class BalanceCrystalWidget;
class ConfigurableCoinAssetProvider;
class RewardContent;

/// Shows what a bundle holds: one slot for each reward, among the children of its object.
class RewardSlots : public engine::Component {
 public:
  static void Describe(engine::Type<RewardSlots>& type);

  void Fill(const RewardContent& reward);
  const std::vector<engine::Ref<ChestRewardPlaceHolder>>& All() const { return slots; }
  /// Lets them pop up one by one, while their window comes.
  void Unpack();
  /// Lets everything fly to its place: money to the balances, free hearts to `hearts`, and what is used in a level to
  /// `level`, where the next one begins. Returns the seconds that it takes.
  float FlyAway(const RewardContent& reward, BalanceCoinsWidget& coins, BalanceCrystalWidget& crystals,
                const engine::SceneObject& hearts, const engine::SceneObject& level) const;

 private:
  /// `key` names a picture that slots may have for just that reward.
  ChestRewardPlaceHolder& Add(const engine::Template& sample, std::shared_ptr<const engine::Sprite> icon,
                              const std::string& key, const std::string& tooltip);
  std::shared_ptr<const engine::Sprite> CoinsPicture() const;

  engine::Template* rewardSample = nullptr;
  engine::Template* buffSample = nullptr;
  std::shared_ptr<const engine::Sprite> crystalsSprite;
  ConfigurableCoinAssetProvider* coinAssetProvider = nullptr;

  std::vector<engine::Ref<ChestRewardPlaceHolder>> slots;
  engine::Ref<ChestRewardPlaceHolder> crystalsSlot, coinsSlot, heartsSlot;
};

}  // namespace Corvane
