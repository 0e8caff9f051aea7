#pragma once

#include "engine/ui/button.h"
#include "shop/offers/offers_config.h"
#include "windows/elements/pretty_timer_with_letters.h"

namespace Corvane {

/// Opens its offer, and tells how long it is still there.
class OffersWidgetViewScript : public engine::Component {
 public:
  static void Describe(engine::Type<OffersWidgetViewScript>& type);

  void Init(const Offer& offer);
  const Offer* Shown() const { return offer; }
  void SetTime(TimeDelta time) { timer->Set(time); }

 private:
  void Open();

  const Offer* offer = nullptr;
  engine::Ref<engine::Button> btn;
  engine::Ref<PrettyTimerWithLetters> timer;
};

}  // namespace Corvane
