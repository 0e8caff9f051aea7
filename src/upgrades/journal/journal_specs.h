#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

/// One thing that an upgrade makes better: how good it is now, and how good it will be.
class JournalUpgradeBar : public engine::Component {
 public:
  static void Describe(engine::Type<JournalUpgradeBar>& type);

  /// `type` names the terms.
  void Set(const UpgradeableAsset& value, int tier, int nextTier, int tierCount, const std::string& type,
           const engine::Sprite* iconSprite, const engine::Sprite* barSprite);

 private:
  engine::Ref<engine::Text> leftValLabel, rightValLabel, descriptionLabel;
  engine::Ref<engine::Image> bar, nextBar, icon;
  engine::Ref<engine::SceneObject> arrow;
};

/// All that an upgrade makes better. The pool of bars stands on the same object.
class JournalSpecsLayout : public engine::Component {
 public:
  static void Describe(engine::Type<JournalSpecsLayout>& type);

  void Setup(UpgradeShop::Item& item, int currentTier);

 private:
  const engine::Sprite* GetBarIcon(UpgradeShop::Attribute attribute) const;

  engine::OrderedMap<UpgradeShop::Attribute, const engine::Sprite*> barIcons, barBars;
};

}  // namespace Corvane
