#pragma once

#include "shop/offers/offer_view.h"
#include "windows/window_controller.h"

namespace Corvane {

struct Purchase_Complete;

/// Shows an offer with the look that it brings, until it is bought or the player has seen enough.
class OfferWindow : public WindowController {
 public:
  static void Describe(engine::Type<OfferWindow>& type);

  void Show(const Offer& offer);

 protected:
  void OnHideClick() override;

 private:
  void Fill(const Offer& offer);
  void OnPurchase(const Purchase_Complete&) { HideWhenShown(); }

  engine::Ref<OfferView> view;
};

}  // namespace Corvane
