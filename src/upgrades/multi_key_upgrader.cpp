/*
 * Finds out what has changed on a group of objects since the player last saw them, and readies a
 * baker for each change. HoldBack restores the old look, Prepare compares real tiers with shown
 * ones, and End marks the tiers noted by Prepare as shown.
 */
#include "upgrades/multi_key_upgrader.h"

#include <algorithm>

#include "engine/collections/object_pool.h"
#include "upgrades/upgrade_animation_manager.h"
#include "upgrades/upgrade_baker.h"
#include "upgrades/upgradeable_objects.h"

namespace Corvane {

void MultiKeyUpgrader::UpgradeableObjects::Describe(engine::Type<UpgradeableObjects>& type) {
  type.Field("Unlock", &UpgradeableObjects::Unlock).Field("Upgrade", &UpgradeableObjects::Upgrade);
}

void MultiKeyUpgrader::Describe(engine::Type<MultiKeyUpgrader>& type) {
  type.Field("objects", &MultiKeyUpgrader::objects);
}

bool MultiKeyUpgrader::HoldBack() {
  bool held = false;
  // The |= does not stop at the first success as || would, so every object is held back.
  for (const UpgradeableObjects& pair : objects)
    for (const UpgradeableObjectBase* one : {pair.Unlock.Get(), &pair.Better()})
      held |= HoldBackTier(one->Object(), one->upgradeId);
  return held;
}

bool MultiKeyUpgrader::Prepare() {
  bakers.clear();
  revealed.clear();
  for (const UpgradeableObjects& pair : objects) {
    const auto unlock = FindUpgrade(pair.Unlock->upgradeId), upgrade = FindUpgrade(pair.Better().upgradeId);
    // Both records are noted, even if only one gets a baker or neither does. The tier is copied
    // now, so one gained during the reveal is not marked as seen.
    for (const auto& record : {unlock, upgrade})
      if (record) revealed.emplace_back(record, record->Tier());
    if (!unlock) continue;
    // What has never been shown appears first, whatever else was done to it.
    const bool appears = unlock->ShownTier < 0;
    const auto& record = appears ? unlock : upgrade;
    if (!record || record->Tier() == record->ShownTier) continue;
    UpgradeableObjectBase& target = appears ? *pair.Unlock : pair.Better();
    auto& baker = *Get<engine::ObjectPool>()->Get().Get<UpgradeBaker>();
    baker.PreBake(target.Object(), target.upgradeId, record->ShownTier, record->Tier());
    baker.Object().SetActive(true);
    bakers.emplace_back(baker);
  }
  return !bakers.empty();
}

bool MultiKeyUpgrader::AllFinished() const {
  // A baker that no longer exists counts as finished, and so does an empty list.
  return std::ranges::all_of(bakers, [](const auto& baker) { return !baker || baker->HasFinished(); });
}

void MultiKeyUpgrader::End() const {
  for (const auto& [record, tier] : revealed) MarkShown(*record, tier);
}

}  // namespace Corvane
