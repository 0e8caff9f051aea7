/*
 * Decides whether a daily reward is due and which one, from two saved values: the tier and the
 * first day on which it can be taken. GainBonus moves both on before it pays, so the save made in
 * GainReward already finds them changed. Update announces a due bonus once, until the next one is
 * collected.
 */
#include "rewards/daily_bonus/daily_bonus_controller.h"

#include <algorithm>
#include <chrono>

#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "menu/main_menu_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::LocalTime;

static LocalTime Today() { return std::chrono::floor<std::chrono::days>(engine::LocalNow()); }

static const std::vector<ProgressRewardInfo>& Ladder() { return ConfsController::Instance()->dailyBonus.rewards; }

DailyBonusController::DailyBonusController(GameState& owner) : StateController(owner), nextTierAvailable(Today()) {}

int DailyBonusController::RewardTier() const {
  // Collected on Monday, the next reward is for Tuesday. On Tuesday the tier counts; on Wednesday
  // the day lies in the past and the ladder starts at 0. With 7 rewards a tier of 7 is cut to 6,
  // and an empty ladder gives 0.
  const int next = nextTierAvailable < Today() ? 0 : tier;
  return std::max(0, std::min(next, int(Ladder().size()) - 1));
}

bool DailyBonusController::IsBonusAvailable() const {
  // Whoever sets the clock back waits until that day comes again. What lies weeks ahead was written by a wrong clock.
  const engine::Ticks wait = nextTierAvailable - Today();
  // A wait of exactly seven days still holds; anything longer is ignored.
  return (wait <= engine::Ticks() || wait > std::chrono::weeks(1)) && !Ladder().empty();
}

const ProgressRewardInfo* DailyBonusController::GainBonus(int collected) {
  if (!IsBonusAvailable() || collected < 0 || collected >= int(Ladder().size())) return nullptr;
  // May reach the size of the ladder; RewardTier cuts it back when it is read.
  tier = collected + 1;
  nextTierAvailable = Today() + std::chrono::days(1);
  eventSent = false;
  const ProgressRewardInfo& reward = Ladder()[size_t(collected)];
  GainReward(reward);
  const MainMenuController* menu = MainMenuController::Instance();
  const bool onLevelStart = menu && menu->IsOnLaunchActivity(menu->ShowDailyBonusActivityGenerator());
  EventManager::Fire(DailyBonus::RewardReceived(collected, onLevelStart));
  return &reward;
}

void DailyBonusController::GainReward(const ProgressRewardInfo& reward) {
  reward.content.ApplyReward({AnalyticsUtils::Source::DailyBonus});
  Owner.Save();
}

void DailyBonusController::PlusTime(float hours) {
  if (GeneralConfigs::IsCheater())
    nextTierAvailable -=
        std::chrono::duration_cast<engine::Ticks>(std::chrono::duration<double, std::ratio<3600>>(hours));
}

void DailyBonusController::Update() {
  if (eventSent || !IsBonusAvailable()) return;
  eventSent = true;
  EventManager::Fire(DailyBonus::Ready{});
}

void DailyBonusController::Load(pugi::xml_node node) {
  tier = XmlUtils::GetAttrValue(node, "tier", 0);
  // Without a saved day the bonus is due today.
  nextTierAvailable = XmlUtils::GetAttrValue(node, "time", Today());
}

void DailyBonusController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "tier", tier);
  XmlUtils::AddAttrValue(element, "time", nextTierAvailable);
}

}  // namespace Corvane
