/*
 * Shows a button for one purpose only while an advertisement can be watched for it, and passes the
 * tap on to AdsController. Two flags carry its state: whether its owner offers it, and whether a
 * tap still waits for an answer. Availability and failure events settle that tap, and Update
 * derives what is seen from both flags, the network and the controller.
 */
#include "shop/adverts/advertising_button.h"

#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "services/network/network_controller.h"
#include "shop/adverts/ad_error_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void AdvertisingButton::Describe(engine::Type<AdvertisingButton>& type) {
  type.Field("type", &AdvertisingButton::type)
      .Call("Watch", &AdvertisingButton::WatchPlainly)
      .Inject(&AdvertisingButton::Init);
}

// It has to hear of these also while it is not to be seen.
void AdvertisingButton::OnCreate() {
  EventManager::Subscribe(this, &AdvertisingButton::OnConnection);
  EventManager::Subscribe(this, &AdvertisingButton::OnAvailability);
  EventManager::Subscribe(this, &AdvertisingButton::OnShowFail);
  Update();
}

// Also forgets an unanswered tap, so a window that is opened again starts with a button that can
// be pressed.
void AdvertisingButton::Offer(bool isUseful) {
  offered = isUseful;
  asked = false;
  Update();
}

void AdvertisingButton::Update() {
  // A waiting tap only disables the button; it does not hide it.
  Needed(Get<engine::Button>()).interactable = !asked;
  Object().SetActive(offered && NetworkController::Instance()->NetworkReachable &&
                     adsController->IsAdAvailableAndLoaded(type));
}

void AdvertisingButton::Watch(const AdsController::Parameters& parameters, const Analytics::Parameters& details) {
  // Set before the advertisement is asked for, since a skipped one can answer within the call; set
  // afterwards, the flag would stay on.
  if (std::exchange(asked, true)) return;
  Needed(Get<engine::Button>()).interactable = false;
  Analytics::Parameters told{{"type", engine::EnumName(type)},
                             {"level", ProgressController::Instance()->LevelId().String()}};
  // Details come last, so one named "type" or "level" replaces the default.
  for (const auto& [name, value] : details) told[name] = value;
  AnalyticsControllerOld::CustomEvent("AdButtonClicked", told);
  adsController->ShowRewardedAd(type, parameters);
}

/// While one is watched there is no other, but the button stays.
void AdvertisingButton::OnAvailability(const Ads_AvailabilityChanged& event) {
  if (!event.IsAvailable) return;
  asked = false;
  Update();
}

void AdvertisingButton::OnShowFail(const Ads_FailedToShow&) {
  // The event names no purpose and reaches every such button, so only the one that was tapped
  // hides and opens the error window.
  if (!std::exchange(asked, false)) return;
  Object().SetActive(false);
  WindowManager::TryShowWindow<AdErrorWindow>();
}

}  // namespace Corvane
