#pragma once

#include "engine/time/date_time.h"
#include "rewards/reward_content.h"
#include "save/state_controller.h"

namespace Corvane {

namespace DailyBonus {
/// Today's reward can be collected from now on.
struct Ready {};
}  // namespace DailyBonus

/// One reward a day. Who comes every day climbs a ladder of rewards, whose last one then repeats; who misses a day
/// begins anew. Days are those of the device's own clock.
class DailyBonusController : public StateController<DailyBonusController> {
 public:
  explicit DailyBonusController(GameState& owner);

  /// The place on the ladder of the reward that comes next.
  int RewardTier() const;
  bool IsBonusAvailable() const;
  /// Pays that reward and returns it; null when there is none today.
  const ProgressRewardInfo* GainBonus(int tier);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void PlusTime(float hours) override;

 private:
  void GainReward(const ProgressRewardInfo& reward);

  int tier = 0;  ///< Only counts while no day has been missed.
  engine::LocalTime nextTierAvailable;
  bool eventSent = false;
};

}  // namespace Corvane
