#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "shop/offers/offers_config.h"
#include "shop/purchases/purchase_blocker_button.h"
#include "windows/elements/pretty_timer_with_letters.h"

namespace Corvane {

struct Offer_TimerChange;

/// Pictures of what a product holds, by the name of the payout.
class ShopScriptConsumablesIcons : public engine::Asset {
 public:
  static void Describe(engine::Type<ShopScriptConsumablesIcons>& type);

  engine::OrderedMap<std::string, std::shared_ptr<const engine::Sprite>> consumablesIcons;
};

/// One thing in the shop: its picture, how much it is, and a button that buys it.
class ShopButtonProvider : public engine::Component {
 public:
  static void Describe(engine::Type<ShopButtonProvider>& type);

  virtual void Init(const Offer& offer);

 private:
  void ShowStickers(const Offer& offer);

  engine::Ref<PurchaseBlockerButton> iapButton;
  engine::Ref<engine::Text> price, amount, title;
  engine::Ref<engine::Image> lotImage;
  engine::Ref<engine::Text> bestFlag, saleFlag;
};

/// A bundle: it also shows what else is in it, and how long it is there.
class ShopButtonProvider_Big : public ShopButtonProvider {
 public:
  static void Describe(engine::Type<ShopButtonProvider_Big>& type);

  void Init(const Offer& offer) override;
  /// Marks it as the best one.
  void SetExpensive(const Offer& offer);

 private:
  void AddConsumable(engine::SceneObject& row, const ProductPayout& payout);
  void OnTimer(const Offer_TimerChange& event);

  ShopScriptConsumablesIcons* icons = nullptr;
  std::vector<engine::Ref<engine::SceneObject>> layouts;  ///< Rows of two.
  engine::Template* consSlot = nullptr;
  engine::Ref<engine::Text> expensiveHead;
  engine::Ref<PrettyTimerWithLetters> timer;
  bool timeIsUp = false;
};

}  // namespace Corvane
