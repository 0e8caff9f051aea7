#pragma once

#include <memory>
#include <string>

#include "configuration/application_config.h"
#include "configuration/data_sets.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/value.h"
#include "platform/advertisements/rewarded_videos.h"
#include "save/state_controller.h"
#include "shop/adverts/ad_types.h"
#include "values/off_timer.h"

namespace Corvane {

struct Ads_RewardedEvent;

/// Shows advertisements, and pays for those that were watched to the end. For each purpose there are so many within
/// some hours, which begin with the first one.
class AdsController : public IStateController {
 public:
  using UpgradesConfigs = ApplicationConfig<UpgradesDataSet>;
  using AdConfigs = ApplicationConfig<AdInfoDataSet>;
  /// What the reward depends on: "EarnedCoins" for those that are doubled, "CurItem" for the upgrade that comes sooner.
  using Parameters = engine::OrderedMap<std::string, engine::Value>;
  enum class ShowAdMode { Default, SkipAdCheat };

  AdsController(GameState& owner, std::shared_ptr<UpgradesConfigs> upgradesConfigs,
                std::shared_ptr<AdConfigs> adConfigs)
      : IStateController(owner), upgradesConfigs(std::move(upgradesConfigs)), adConfigs(std::move(adConfigs)) {}

  void ShowRewardedAd(AdTypes type, Parameters parameters = {});
  bool IsSomeAdLoaded() const;
  /// Whether the player may watch one more for that now.
  bool IsAdAvailable(AdTypes type);
  bool IsAdAvailableAndLoaded(AdTypes type) { return IsAdAvailable(type) && IsSomeAdLoaded(); }
  /// Counts one that was watched.
  void StartCooldown(AdTypes type);
  /// What one advertisement takes off the upgrade's delivery, in hours; 0 when none is under way.
  float DeliverySpeedup(const std::string& upgrade) const;
  /// For testers, who may have the reward without watching.
  void SetShowAdvertisementMode(ShowAdMode value) { mode = value; }

  void Init() override;
  void Reset() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void OnAppPause(bool paused) override;
  void PlusTime(float hours) override;
  std::string debugName() const override { return "AdsController"; }

 private:
  struct AdsState {
    OffTimer timer;
    int count = 0;  ///< Watched since the timer began.

    void Load(pugi::xml_node node);
    void Save(pugi::xml_node element) const;
  };

  AdInfo InfoOf(AdTypes type) const;
  void SkipAd();
  /// False when there is nothing that could be paid.
  bool Pay(AdTypes type, const Parameters& given);
  void GiveReward(const Ads_RewardedEvent& event);

  void OnAvailability(bool isAvailable);
  void OnOpened();
  void OnStarted();
  void OnEnded();
  void OnRewarded(const RewardedVideos::Placement&);
  void OnClosed();
  void OnShowFailed(const std::string& reason);

  std::shared_ptr<UpgradesConfigs> upgradesConfigs;
  std::shared_ptr<AdConfigs> adConfigs;
  engine::OrderedMap<std::string, AdsState> states;  ///< By the names of their purposes.
  AdTypes curType{};                                 ///< What is watched, or was last.
  Parameters rewardParams;
  ShowAdMode mode = ShowAdMode::Default;
};

}  // namespace Corvane
