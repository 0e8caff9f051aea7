#pragma once

#include <memory>
#include <vector>

#include "engine/draw/material.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

class JournalWindow;
struct Upgrades_RecommendationUpdated;
struct Upgrades_TimerChange;
struct Upgrades_UpgradeTierChange;

/// One upgrade in the journal's list: a picture of what stands in the hotel now, and how far it has come.
class JournalItem : public engine::Component {
 public:
  static void Describe(engine::Type<JournalItem>& type);

  void Set(UpgradeShop::Item& shown, JournalWindow& owner);
  /// The look of the one that is selected, which cannot be selected again.
  void Block(bool block, bool instantTransition);
  void OnClick();

  UpgradeShop::Item* Item() const { return item; }
  bool IsRecommended() const { return recommended->ActiveSelf(); }

 private:
  void ShowPicture(bool locked);
  void ShowPips(int tier, int count);
  engine::Toggle* Pip(int tier) const;
  void OnTimer(const Upgrades_TimerChange& event);
  void OnTier(const Upgrades_UpgradeTierChange& event);
  void OnRecommendation(const Upgrades_RecommendationUpdated& event);

  engine::Ref<engine::SceneObject> objectPreviewRoot;
  const engine::Sprite* deselectedSprite = nullptr;
  const engine::Sprite* selectedSprite = nullptr;
  engine::Ref<engine::Image> cardBack;
  std::vector<engine::Ref<engine::Graphic>> desaturationTargets;  ///< Grey while the upgrade is locked.
  std::shared_ptr<engine::Material> desaturationMaterial;
  engine::Ref<engine::Text> titleLabel;
  engine::Ref<engine::SceneObject> lockObject, upgsLayout, recommended, maxRate;
  engine::Template* upgSample = nullptr;  ///< A toggle that stands for a tier.

  UpgradeShop::Item* item = nullptr;
  engine::Ref<JournalWindow> window;
  std::vector<engine::Ref<engine::Toggle>> upgToggles;
  engine::Ref<engine::SceneObject> previewItem;
};

}  // namespace Corvane
