#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "upgrades/journal/journal_item.h"
#include "upgrades/journal/journal_specs.h"
#include "upgrades/journal/journal_timer_bar.h"

namespace Corvane {

struct Upgrades_DeliveryLaunched;
struct Upgrades_UpgradeDelivered;

/// Describes one upgrade, sells its next tier, and hastens a delivery.
class JournalCard : public engine::Component {
 public:
  static void Describe(engine::Type<JournalCard>& type);

  virtual void SetCard(JournalItem& item);
  JournalItem* CurrentItem() const { return curItem.Get(); }
  /// The next tier can be paid as it is.
  bool HasResourcesForUpgrade() const;

  engine::Button& UpgradeButton() const { return *upgradeButton; }
  engine::Button& PayoffButton() const { return *payoffBtn; }

  void OnCreate() override;

 private:
  const UpgradeShop::TierData& NextTier() const;
  void ShowLocked();
  void ShowUnlocked(UpgradeShop::Item& item);
  void ShowPicture(UpgradeShop::Item& item, int tier);

  /// In place of the button that was tapped there is another one by now, which a second tap did not mean.
  bool HasJustBought() const;
  void Buy();
  void OfferExchange(const UpgradeShop::TierData& next);
  void Payoff();
  void OnTimer(const Upgrades_TimerChange& event);
  void OnLaunched(const Upgrades_DeliveryLaunched& event);
  void OnDelivered(const Upgrades_UpgradeDelivered& event);
  void OnTier(const Upgrades_UpgradeTierChange& event);
  void Refresh(const std::string& key);

  engine::Ref<engine::Text> title, body;
  engine::Ref<engine::SceneObject> artPlace;
  engine::Ref<engine::SceneObject> upgradeRoot;  ///< What sells the next tier.
  engine::Ref<engine::Button> upgradeButton;
  engine::Ref<engine::SceneObject> deliveryTimerRoot, instantDeliveryLabel;
  engine::Ref<engine::Text> deliveryLabel, upgradeCostCoins, upgradeCostCryst;
  engine::Ref<engine::SceneObject> deliveryRoot;  ///< What is there while a delivery is under way.
  engine::Ref<engine::Button> payoffBtn;
  engine::Ref<engine::Text> payoffBtnText;
  engine::Ref<JournalTimerBar> journalTimerBar;
  engine::Ref<JournalSpecsLayout> specLayout;

  engine::Ref<JournalItem> curItem;
  engine::Ref<engine::SceneObject> currentArt;
  int payoffPrice = -1;  ///< The one that is written on the button.
  double boughtAt = -1;  ///< In real seconds.
};

}  // namespace Corvane
