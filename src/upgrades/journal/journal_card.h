#pragma once

#include <string>

#include "engine/animation/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/adverts/advertising_button.h"
#include "upgrades/journal/journal_item.h"
#include "upgrades/journal/journal_specs.h"
#include "upgrades/journal/journal_timer_bar.h"

namespace Corvane {

struct Ads_RewardedEvent;
struct Coins_CountChange;
struct Cryst_CountChange;
struct Upgrades_DeliveryLaunched;
struct Upgrades_UpgradeDelivered;

/// Describes one upgrade, sells its next tier, and hastens a delivery.
class JournalCard : public engine::Component {
 public:
  static void Describe(engine::Type<JournalCard>& type);
  void Init(AdsController& ads) { adsController = &ads; }

  virtual void SetCard(JournalItem& item);
  JournalItem* CurrentItem() const { return curItem.Get(); }
  /// The next tier can be paid as it is.
  bool HasResourcesForUpgrade() const;

  engine::Button& UpgradeButton() const { return *upgradeButton; }
  engine::Button& PayoffButton() const { return *payoffBtn; }
  /// Null while no advertisement can hasten the delivery.
  const engine::Button* AdButton() const;

  void OnCreate() override;

 private:
  const UpgradeShop::TierData& NextTier() const;
  void ShowLocked();
  void ShowUnlocked(UpgradeShop::Item& item);
  void ShowPicture(UpgradeShop::Item& item, int tier);
  void ShowWhetherAffordable();
  void OnCoins(const Coins_CountChange&) { ShowWhetherAffordable(); }
  void OnCrystals(const Cryst_CountChange&) { ShowWhetherAffordable(); }

  /// In place of the button that was tapped there is another one by now, which a second tap did not mean.
  bool HasJustBought() const;
  void Buy();
  /// What is there at once is seen for a moment before the next tier takes its place.
  engine::Routine AdmirePurchase();
  void OfferExchange(const UpgradeShop::TierData& next);
  void Payoff();
  void OnTimer(const Upgrades_TimerChange& event);
  void WatchAd();
  void OnAdShowed(const Ads_RewardedEvent& event);
  void ShowSpeedup(TimeDelta left);
  void OnLaunched(const Upgrades_DeliveryLaunched& event);
  void OnDelivered(const Upgrades_UpgradeDelivered& event);
  void OnTier(const Upgrades_UpgradeTierChange& event);
  bool Shows(const std::string& key) const;
  void Refresh(const std::string& key);

  engine::Ref<engine::Text> title, body;
  engine::Ref<engine::SceneObject> artPlace;
  engine::Ref<engine::SceneObject> upgradeRoot;  ///< What sells the next tier.
  engine::Ref<engine::Button> upgradeButton;
  engine::Ref<engine::SceneObject> tooDear;  ///< Greys the button, which then offers to exchange crystals.
  engine::Ref<engine::SceneObject> deliveryTimerRoot, instantDeliveryLabel;
  engine::Ref<engine::Text> deliveryLabel, upgradeCostCoins, upgradeCostCryst;
  engine::Ref<engine::SceneObject> deliveryRoot;  ///< What is there while a delivery is under way.
  engine::Ref<engine::Button> payoffBtn;
  engine::Ref<engine::Text> payoffBtnText;
  engine::Ref<AdvertisingButton> adButton;
  engine::Ref<engine::Text> adText;  ///< How much sooner it comes.
  engine::Ref<JournalTimerBar> journalTimerBar;
  engine::Ref<JournalSpecsLayout> specLayout;
  engine::Ref<engine::ClipPlayer> onItsWay;  ///< A cheer for what has been ordered, before anything else is offered.
  engine::Ref<engine::ClipPlayer> admired;   ///< The same for what is there at once.

  AdsController* adsController = nullptr;
  engine::Ref<JournalItem> curItem;
  engine::Ref<engine::SceneObject> currentArt;
  int payoffPrice = -1;  ///< The one that is written on the button.
  int speedup = -1;      ///< The minutes that are written on the other one; 0 stands for all.
  double boughtAt = -1;  ///< In real seconds.
};

}  // namespace Corvane
