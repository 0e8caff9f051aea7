#pragma once

#include "engine/time/routine.h"
#include "engine/ui/button.h"
#include "shop/adverts/advertising_button.h"

namespace Corvane {

class BalanceCrystalWidget;

/// Pays a crystal for each advertisement. It is the player's as soon as the film is over; the window only holds it back
/// in the balance that it shows, until the player takes it.
class TelevisorWindow : public engine::Component {
 public:
  static void Describe(engine::Type<TelevisorWindow>& type);
  void Init(AdsController& ads) { adsController = &ads; }

  engine::Button& AdButton() const { return *adBtn->Get<engine::Button>(); }
  engine::Button& RewardButton() const { return *getRewardBtn; }

  void OnCreate() override;
  void OnActivate() override;

 private:
  void SetBtnsAd(bool watch);
  void OnAdShowed(const Ads_RewardedEvent& event);
  void GetReward();
  engine::Routine PayCrystal();

  AdsController* adsController = nullptr;
  engine::Ref<engine::SceneObject> firstStage, secondStage;  ///< To watch, and to take the crystal.
  engine::Ref<AdvertisingButton> adBtn;
  engine::Ref<engine::Button> getRewardBtn;
  engine::Ref<engine::SceneObject> crystal;
  engine::Ref<BalanceCrystalWidget> crystWidg;
};

}  // namespace Corvane
