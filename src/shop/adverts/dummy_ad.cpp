/*
 * Plays a countdown in place of a video and then fires the same rewarded and closed events, so
 * AdsController pays as it would for a real one.
 */
#include "shop/adverts/dummy_ad.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "windows/window_controller.h"

namespace Corvane {

void DummyAd::Describe(engine::Type<DummyAd>& type) {
  type.Field("text", &DummyAd::text).Field("adTime", &DummyAd::adTime);
}

void DummyAd::Show(AdTypes type) {
  Get<WindowController>()->Show();
  Start(ShowDummy(type));
}

engine::Routine DummyAd::ShowDummy(AdTypes type) {
  // With 2 seconds it shows 2, then 1, then 0 and pays; at zero or less it pays at once.
  for (int left = adTime; left > 0; --left) {
    text->SetText(std::to_string(left));
    co_await engine::RealSeconds(1);
  }
  text->SetText("0");
  EventManager::Fire(Ads_RewardedEvent{type});
  EventManager::Fire(Ads_Closed{type});
  Get<WindowController>()->HideWhenShown();
}

}  // namespace Corvane
