#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "shop/offers/offers_config.h"
#include "windows/elements/pretty_timer_with_letters.h"

namespace Corvane {

class RewardSlots;

/// What is in an offer, what it costs, and how long it is there.
class OfferView : public engine::Component {
 public:
  static void Describe(engine::Type<OfferView>& type);

  void Init(const Offer& offer);
  engine::Button* CancelBtn() const { return cancelBtn.Get(); }
  bool HasCountdown() const { return timer && offer->existingTime > 0; }

 private:
  void Buy();
  void ShowPrice(const Product& product);
  void ShowSticker(OfferSticker sticker, bool shown);
  template <class TimerChange>
  void OnTimer(const TimerChange& event);

  const Offer* offer = nullptr;
  double shownAt = 0;
  bool isOver = false;

  engine::Ref<engine::Button> iapButton, cancelBtn;
  engine::Ref<engine::Text> title, price, oldPrice;
  engine::Ref<engine::Text> money;             ///< What the player has to pay with.
  engine::Ref<engine::TermParameters> saving;  ///< Of the text that tells how much less it costs.
  engine::Ref<RewardSlots> goods;
  engine::Ref<PrettyTimerWithLetters> timer;
  engine::OrderedMap<OfferSticker, engine::Ref<engine::SceneObject>> stickersDict;
};

}  // namespace Corvane
