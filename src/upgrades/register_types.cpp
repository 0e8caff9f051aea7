/*
 * Enters the components of the upgrades and the journal in the engine's type registry, through one
 * function that is a plain list kept by hand.
 */
#include "upgrades/register_types.h"

#include "engine/describe/assets.h"
#include "upgrades/baker_behaviour_decorator.h"
#include "upgrades/journal/delivery_window.h"
#include "upgrades/journal/exchange_window.h"
#include "upgrades/journal/journal_button.h"
#include "upgrades/journal/journal_card.h"
#include "upgrades/journal/journal_item.h"
#include "upgrades/journal/journal_specs.h"
#include "upgrades/journal/journal_timer_bar.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/journal/status_bar.h"
#include "upgrades/multi_key_upgrader.h"
#include "upgrades/saving_up.h"
#include "upgrades/upgrade_animation_manager.h"
#include "upgrades/upgrade_baker.h"
#include "upgrades/upgrade_gain.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgradeable_values.h"

namespace Corvane {

// A new component needs its own line here and its header above. Both blocks are in alphabetical
// order with capitals before small letters, which is why UpgradeShop stands before
// UpgradeableBounds.
void RegisterUpgradesTypes(engine::Types& types) {
  types.Add<BakerBehaviourDecorator>();
  // Its nested UpgradeableObjects has a Describe too but no line here, as it is a plain struct
  // held in a field and not a component.
  types.Add<MultiKeyUpgrader>();
  types.Add<MultiplyUpgradableFloat>();
  types.Add<MultiplyUpgradableIcon>();
  types.Add<MultiplyUpgradableRewardConfigOrder>();
  types.Add<MultiplyUpgradableSceneObject>();
  types.Add<SavingUp>();
  types.Add<UpgradeAnimationManager>();
  types.Add<UpgradeBaker>();
  types.Add<UpgradeGain>();
  types.Add<UpgradeShop>();
  types.Add<UpgradeableBounds>();
  types.Add<UpgradeableFloat>();
  types.Add<UpgradeableIcon>();
  types.Add<UpgradeableInstance>();
  types.Add<UpgradeableModifier>();
  types.Add<UpgradeableObjectBase>();
  types.Add<UpgradeableOrderRewardConfig>();
  types.Add<UpgradeableOrderTimeConfig>();
  types.Add<UpgradeablePatience>();
  types.Add<UpgradeableRigSkin>();
  types.Add<UpgradeableSceneObject>();

  // From here on come the types of the journal and its windows.
  types.Add<DeliveryWindow>();
  types.Add<ExchangeWindow>();
  types.Add<JournalButton>();
  types.Add<JournalCard>();
  types.Add<JournalItem>();
  types.Add<JournalSpecsLayout>();
  // StatusBar adds this one to its rows in code, besides any use in a scene.
  types.Add<JournalSummoner>();
  types.Add<JournalTimerBar>();
  // JournalSpecsLayout expects this one on each object that it takes from its pool.
  types.Add<JournalUpgradeBar>();
  types.Add<JournalWindow>();
  types.Add<StatusBar>();
}

}  // namespace Corvane
