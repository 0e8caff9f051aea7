/*
 * Makes objects in the scene look like a tier of their upgrade. On activation they ask the shop
 * for the tier in effect, unless a look has a preview set, which stays until ClearPreviews().
 * Children and skins are switched in place, while UpgradeableInstance copies a template and puts
 * previewed copies aside to use them again. Tier -1 means not received and has a look of its own
 * where one is given. Nothing here listens for new tiers, so a change shows at the next activation
 * or when a caller asks for it.
 */
#include "upgrades/upgradeable_objects.h"

#include <algorithm>

#include "engine/animation/rig_player.h"
#include "engine/scene/template.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgradeable_values.h"

namespace Corvane {

using engine::Inactive;
using engine::SceneObject;

// The inner max keeps the upper bound at 0 for an empty list, where it would otherwise be -1. With
// three tiers, -1 gives 0 and 7 gives 2.
template <class T>
static int Within(const std::vector<T>& tiers, int tier) {
  return std::clamp(tier, 0, std::max(0, int(tiers.size()) - 1));
}

/// Of the looks only that of the tier stays, or the one for what was not received.
static void ShowOnly(int tier, const std::vector<engine::Ref<SceneObject>>& tiers, SceneObject* unavailable) {
  // Hiding has to come first: tier 5 of three switches off all three here, and then AtTier() picks
  // the last one to be shown again.
  for (int i = 0; i < int(tiers.size()); ++i)
    if (SceneObject* one = tiers[size_t(i)].Get(); one && i != tier) one->SetActive(false);
  if (unavailable) unavailable->SetActive(tier == -1);
  if (tier == -1) return;
  if (SceneObject* shown = AtTier(tiers, tier).Get()) shown->SetActive(true);
}

// One that can show any tier at any time

void UpgradeableLook::Apply(int value) {
  tier = value;
  if (ActiveAndEnabled()) Show();
}

void UpgradeableLook::OnActivate() { Apply(previewTierOverride ? tier : UpgradeShop::TierNow(upgradeId)); }

void UpgradeableLook::SetPreviewTier(int value) {
  previewTierOverride = true;
  Apply(value);
}

void UpgradeableLook::ClearPreviews() {
  // Cleared first, as OnActivate() would otherwise keep the previewed tier instead of asking the
  // shop.
  previewTierOverride = false;
  OnActivate();
}

void UpgradeableSceneObject::Describe(engine::Type<UpgradeableSceneObject>& type) {
  type.Base<UpgradeableObjectBase>()
      .Field("tiers", &UpgradeableSceneObject::tiers)
      .Field("unavailable", &UpgradeableSceneObject::unavailable);
}

void UpgradeableSceneObject::Show() { ShowOnly(tier, tiers, unavailable.Get()); }
int UpgradeableSceneObject::CurrentTier() const { return Within(tiers, tier); }
SceneObject* UpgradeableSceneObject::GetCurrentTier() { return AtTier(tiers, tier).Get(); }

void UpgradeableRigSkin::Describe(engine::Type<UpgradeableRigSkin>& type) {
  type.Base<UpgradeableObjectBase>()
      .Field("tiers", &UpgradeableRigSkin::tiers)
      .Field("unavailable", &UpgradeableRigSkin::unavailable);
}

void UpgradeableRigSkin::Show() {
  const std::string skin = tier == -1 && !unavailable.empty() ? unavailable : AtTier(tiers, tier);
  auto* rig = Get<engine::RigPlayer>();
  if (skin.empty() || !rig) return;
  rig->SetSkin(skin);
  rig->ResetSlots();
  rig->Advance(0);
}
int UpgradeableRigSkin::CurrentTier() const { return Within(tiers, tier); }
SceneObject* UpgradeableRigSkin::GetCurrentTier() { return &Object(); }

// Copies of templates

void UpgradeableInstance::Describe(engine::Type<UpgradeableInstance>& type) {
  type.Base<UpgradeableObjectBase>()
      .Field("tiers", &UpgradeableInstance::tiers)
      .Field("unavailable", &UpgradeableInstance::unavailable);
}

void UpgradeableInstance::SetTier(int value) {
  // The old tier is compared, so an unchanged one keeps its copy. NoCopy is -2, so even -1 counts
  // as a change after creation or deactivation.
  if (std::exchange(tier, value) != value) Rebuild();
}

void UpgradeableInstance::OnActivate() { SetTier(UpgradeShop::TierNow(upgradeId)); }

void UpgradeableInstance::OnDeactivate() {
  // Runs while instance still names the copy on show, which ClearPreviews() spares; that one is
  // then destroyed separately, and once.
  ClearPreviews();
  if (instance) instance->Destroy();
  instance = nullptr;
  tier = NoCopy;
}

void UpgradeableInstance::Rebuild() {
  if (instance) instance->Destroy();
  const engine::Template* source = tier == -1 ? unavailable : AtTier(tiers, tier);
  instance = source ? &source->Copy(&Object()) : nullptr;
  // Nobody is to see the pose that rigs have before they move.
  if (instance) instance->Each<engine::RigPlayer>(Inactive::Skip, [](engine::RigPlayer& rig) { rig.Advance(0); });
}

void UpgradeableInstance::SetPreviewTier(int value) {
  if (value == tier) return;
  // The copy on show is put aside under its old tier, and instance is emptied so that Rebuild()
  // does not destroy it. Going from tier 0 to 1 and back makes one new copy, as that of tier 0 is
  // found in previews.
  if (instance) {
    instance->SetActive(false);
    previews[tier] = std::exchange(instance, nullptr);
  }
  tier = value;
  if (const auto kept = previews.find(value); kept != previews.end() && kept->second) {
    instance = kept->second;
    instance->SetActive(true);
    return;
  }
  Rebuild();
  if (!instance) return;
  for (auto* inner : instance->AllInChildren<UpgradeableObjectBase>())
    if (inner->upgradeId == upgradeId) inner->SetPreviewTier(value);
}

void UpgradeableInstance::ClearPreviews() {
  // After a return to a kept tier the copy on show is in the map too, and has to survive. The tier
  // stays as it is.
  for (const auto& [previewed, copy] : std::exchange(previews, {}))
    if (copy && copy != instance) copy->Destroy();
}

int UpgradeableInstance::CurrentTier() const { return Within(tiers, tier); }
SceneObject* UpgradeableInstance::GetCurrentTier() { return tier < 0 || tiers.empty() ? nullptr : instance.Get(); }

// Several upgrades at once

void MultiplyUpgradableSceneObject::Describe(engine::Type<MultiplyUpgradableSceneObject>& type) {
  type.Field("Keys", &MultiplyUpgradableSceneObject::Keys)
      .Field("Tiers", &MultiplyUpgradableSceneObject::Tiers)
      .Field("Unavailable", &MultiplyUpgradableSceneObject::Unavailable);
}

void MultiplyUpgradableSceneObject::OnActivate() {
  // With two keys of three tiers each, tier 1 of the first and tier 2 of the second give 1 + 2 * 3
  // = 7, the eighth child.
  const int tier = CombinedTier(Keys);
  // Without a look for "not received" the first one has to do.
  ShowOnly(tier == -1 && !Unavailable ? 0 : tier, Tiers, Unavailable.Get());
}

}  // namespace Corvane
