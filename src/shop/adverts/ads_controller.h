#pragma once

#include <memory>

#include "configuration/application_config.h"
#include "configuration/data_sets.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/value.h"
#include "save/keeper.h"
#include "shop/adverts/ad_types.h"

namespace Corvane {

/// Will show advertisements and pay for those that were watched. So far there is nothing to watch.
class AdsController : public Keeping<IStateController> {
 public:
  using UpgradesConfigs = ApplicationConfig<UpgradesDataSet>;
  using AdConfigs = ApplicationConfig<AdInfoDataSet>;
  /// What the reward depends on, such as the coins that were earned.
  using Parameters = engine::OrderedMap<std::string, engine::Value>;
  enum class ShowAdMode { Default, SkipAdCheat };

  AdsController(GameState& owner, std::shared_ptr<UpgradesConfigs> upgradesConfigs,
                std::shared_ptr<AdConfigs> adConfigs)
      : Keeping(owner), upgradesConfigs(std::move(upgradesConfigs)), adConfigs(std::move(adConfigs)) {}

  void ShowRewardedAd(AdTypes /*type*/, const Parameters& /*parameters*/) {}
  bool IsSomeAdLoaded() const { return false; }
  /// Whether the player may watch one more for that now.
  bool IsAdAvailable(AdTypes /*type*/) { return false; }
  bool IsAdAvailableAndLoaded(AdTypes type) { return IsAdAvailable(type) && IsSomeAdLoaded(); }
  /// Counts one that was watched.
  void StartCooldown(AdTypes /*type*/) {}
  /// For testers, who may have the reward without watching.
  void SetShowAdvertisementMode(ShowAdMode /*mode*/) {}

  void PlusTime(float /*hours*/) override {}
  std::string debugName() const override { return "AdsController"; }

 private:
  std::shared_ptr<UpgradesConfigs> upgradesConfigs;
  std::shared_ptr<AdConfigs> adConfigs;
};

}  // namespace Corvane
