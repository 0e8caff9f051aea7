/*
 * Keeps at most one widget for each of the three offer slots in step with that slot's timer
 * events. The handler is one template, given the event type and the member that holds the widget.
 * It removes a widget whose offer has ended or changed, makes one where it is lacking, and passes
 * on the time left.
 */
#include "shop/offers/offers_widget_script.h"

#include "events/event_manager.h"
#include "events/meta_events.h"

namespace Corvane {

void OffersWidgetScript::Describe(engine::Type<OffersWidgetScript>& type) {
  Hears(type, &OffersWidgetScript::OnTimer<Offer_TimerChange, &OffersWidgetScript::regular>,
        &OffersWidgetScript::OnTimer<SpecialOffer_TimerChange, &OffersWidgetScript::special>,
        &OffersWidgetScript::OnTimer<HolidayOffer_TimerChange, &OffersWidgetScript::holiday>);
}

template <class TimerChange, engine::Ref<OffersWidgetViewScript> OffersWidgetScript::* widget>
void OffersWidgetScript::OnTimer(const TimerChange& event) {
  const Offer* running = event.IsAvailable && event.Timer.Sec() > 0 ? event.Offer : nullptr;
  engine::Ref<OffersWidgetViewScript>& shown = this->*widget;
  if (shown && shown->Shown() != running) {
    shown->Object().Destroy();
    // Emptied by hand, so that the test below makes the new offer's widget in this same call.
    shown = {};
  }
  if (!running || !running->widView) return;
  if (!shown) {
    shown = running->widView->Copy(&Object()).Get<OffersWidgetViewScript>();
    shown->Init(*running);
  }
  shown->SetTime(event.Timer);
}

}  // namespace Corvane
