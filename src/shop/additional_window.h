#pragma once

#include <string>

#include "boosters/booster_name.h"
#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "shop/adverts/advertising_button.h"

namespace Corvane {

/// Sells one more of what has run out: a pack of boosters, or a life.
class AdditionalWindow : public engine::Component {
 public:
  static void Describe(engine::Type<AdditionalWindow>& type);

  void Show(BoosterName name);
  /// A life, whatever the text says.
  void Show(const std::string& what);

  /// Not there while a life cannot be had that way.
  const engine::Button* AdButton() const {
    return adButton->Object().Active() ? adButton->Get<engine::Button>() : nullptr;
  }

  void OnCreate() override;

 private:
  void SetUp(BoosterName name, const std::string& titleTerm, const std::string& descriptionTerm, int price);
  void OnBuyButtonClick();
  void BuyBoosters();
  void BuyLife();
  void OnAdShowed(const Ads_RewardedEvent& event);

  engine::Ref<engine::Text> title, description, amountText;
  engine::Ref<engine::Button> buyBtn;
  engine::Ref<engine::Image> boostersPlace;
  engine::Ref<engine::SceneObject> livePlace;
  engine::Ref<AdvertisingButton> adButton;
  BoosterName booster = BoosterName::None;  ///< None stands for a life.
  int price = 0;                            ///< In crystals.
};

}  // namespace Corvane
