#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Offers to pay with crystals for coins that are missing.
class ExchangeWindow : public engine::Component {
 public:
  static void Describe(engine::Type<ExchangeWindow>& type);

  /// `fareCoins` are the missing ones, `fareCryst` the crystals to pay, `action` the purchase.
  void Show(int price, int fareCoins, int fareCryst, std::function<void()> action);

  void OnCreate() override;

 private:
  void BuyThing();

  engine::Ref<engine::Text> coinsLackLabel, fareCoinsLabel, fareCrystLabel;
  engine::Ref<engine::Button> buyBtn;
  int price = 0, fareCoins = 0, fareCryst = 0;
  std::function<void()> action;  ///< Empty once it was done.
};

}  // namespace Corvane
