/*
 * Reads the rules of a win streak from XML, writes them back and answers what a given level
 * brings. Loading sorts the level rewards and milestones, and each lookup is a binary search for
 * the last entry reached. Code that fills these lists in another way must keep them sorted, or the
 * lookups go wrong.
 */
#include "streak/win_streak_config.h"

#include <algorithm>

#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::AddAttrValue;
using XmlUtils::GetAttrValue;

namespace {

/// The last entry of a sorted list whose level is reached; -1 when none is.
template <class T>
int LastReached(const std::vector<T>& list, int level) {
  // upper_bound finds the first entry above the level, and the one before it is the answer. With
  // entries at 3, 6 and 9, level 7 finds index 2 and gives 1, while level 2 finds index 0 and
  // gives -1.
  return int(std::ranges::upper_bound(list, level, {}, &T::level) - list.begin()) - 1;
}

}  // namespace

MilestoneConfig& MilestoneConfig::Load(pugi::xml_node node) {
  // The present value is passed as the fallback, so an absent attribute leaves it as it was.
  level = GetAttrValue(node, "level", level);
  goldenOrdersCount = GetAttrValue(node, "orders", goldenOrdersCount);
  return *this;
}

void MilestoneConfig::Save(pugi::xml_node element) const {
  AddAttrValue(element, "level", level);
  AddAttrValue(element, "orders", goldenOrdersCount);
}

WinStreakConfig::LevelReward& WinStreakConfig::LevelReward::Load(pugi::xml_node node) {
  level = GetAttrValue(node, "level", 0);
  // The reward is read from the same element as the level, and Save writes both into one as well.
  reward.Load(node);
  return *this;
}

void WinStreakConfig::LevelReward::Save(pugi::xml_node element) const {
  AddAttrValue(element, "level", level);
  reward.Save(element);
}

int WinStreakConfig::GetMilestoneIndex(int level) const { return LastReached(milestones, level); }

const MilestoneConfig* WinStreakConfig::GetMilestone(int level) const {
  const int index = GetMilestoneIndex(level);
  // Points into the list, so it is good only until the list changes.
  return index < 0 ? nullptr : &milestones[size_t(index)];
}

bool WinStreakConfig::IsMilestoneLevel(int level) const {
  const MilestoneConfig* milestone = GetMilestone(level);
  // True only where a milestone begins: with milestones at 3 and 6, level 6 is one and level 7 is
  // not.
  return milestone && milestone->level == level;
}

int WinStreakConfig::GetOrdersCount(int level) const {
  const MilestoneConfig* milestone = GetMilestone(level);
  return milestone ? milestone->goldenOrdersCount : initialGoldenOrders;
}

const RewardContent* WinStreakConfig::TryGetLevelReward(int level) const {
  const int index = LastReached(levelRewards, level);
  // A reward holds until the next one: with rewards at 2 and 5, level 4 gets that of 2.
  return index < 0 ? nullptr : &levelRewards[size_t(index)].reward;
}

WinStreakConfig& WinStreakConfig::Load(pugi::xml_node node) {
  startLevel = GetAttrValue(node, "start_level", startLevel);
  endLevel = GetAttrValue(node, "end_level", endLevel);
  initialGoldenOrders = GetAttrValue(node, "initial_orders", initialGoldenOrders);
  timeMinutes = GetAttrValue(node, "time_mins", timeMinutes);
  eventType = GetAttrValue(node, "event_type", eventType);
  eventSubtype = GetAttrValue(node, "event_subtype", eventSubtype);
  levelRewards = XmlUtils::LoadNodeList<LevelReward>(node.child("level_rewards"), "reward");
  winReward.Load(node.child("win_reward"));
  loseReward.Load(node.child("lose_reward"));
  milestones = XmlUtils::LoadNodeList<MilestoneConfig>(node.child("milestones"), "milestone");
  // Entries of equal level keep their order in the XML, so the later one is found by the lookups.
  std::ranges::stable_sort(levelRewards, {}, &LevelReward::level);
  std::ranges::stable_sort(milestones, {}, &MilestoneConfig::level);
  return *this;
}

void WinStreakConfig::Save(pugi::xml_node element) const {
  AddAttrValue(element, "start_level", startLevel);
  AddAttrValue(element, "end_level", endLevel);
  AddAttrValue(element, "initial_orders", initialGoldenOrders);
  AddAttrValue(element, "time_mins", timeMinutes);
  AddAttrValue(element, "event_type", eventType);
  AddAttrValue(element, "event_subtype", eventSubtype);
  XmlUtils::SaveNodeList(element.append_child("level_rewards"), "reward", levelRewards);
  XmlUtils::SaveToNewChild(element, "win_reward", winReward);
  XmlUtils::SaveToNewChild(element, "lose_reward", loseReward);
  XmlUtils::SaveNodeList(element.append_child("milestones"), "milestone", milestones);
}

}  // namespace Corvane
