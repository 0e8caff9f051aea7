/*
 * Opens the hotel chooser on a tap and refreshes the button's income dot.
 */
#include "menu/chooser/hotel_chooser_widget.h"

#include <cmath>

#include "engine/time/clock.h"
#include "menu/chooser/hotel_chooser_window.h"
#include "player/progress/progress_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

void HotelChooserWidget::Describe(engine::Type<HotelChooserWidget>& type) {
  type.Field("btn", &HotelChooserWidget::btn).Field("notification", &HotelChooserWidget::notification);
}

void HotelChooserWidget::OnStart() { btn->click.Add(this, &HotelChooserWidget::Open); }

void HotelChooserWidget::Open() { WindowManager::ShowWindow<HotelChooserWindow>(); }

void HotelChooserWidget::OnFrame() {
  const double now = engine::Clock::Get().RealTime();
  if (now < nextUpdate) return;
  // Rounds to the next whole second: a check at 12.7 sets 13, so the one after it comes at the
  // first frame from 13.0 on.
  nextUpdate = std::floor(now) + 1;
  notification->SetActive(ProgressController::Instance()->Incomes().IsNotificationOn());
}

}  // namespace Corvane
