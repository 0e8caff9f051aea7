#pragma once

#include "shop/offers/offers_widget_view_script.h"

namespace Corvane {

/// The row on the menu's ledge, where each offer that runs can be opened again.
class OffersWidgetScript : public engine::Component {
 public:
  static void Describe(engine::Type<OffersWidgetScript>& type);

 private:
  template <class TimerChange, engine::Ref<OffersWidgetViewScript> OffersWidgetScript::* widget>
  void OnTimer(const TimerChange& event);

  engine::Ref<OffersWidgetViewScript> regular, special, holiday;
};

}  // namespace Corvane
