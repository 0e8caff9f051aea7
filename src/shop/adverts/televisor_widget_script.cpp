/*
 * Keeps the menu's television in step with locks, purchases, network and loaded videos. Visibility
 * is worked out in Update, on creation and whenever one of the subscribed events arrives. Whether
 * it can be pressed is decided apart from that, by the timer event that AdsController sends on its
 * updates; while it cannot, a tooltip with the remaining time takes over.
 */
#include "shop/adverts/televisor_widget_script.h"

#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "services/network/network_controller.h"
#include "shop/adverts/televisor_window.h"
#include "shop/purchases/purchases_controller.h"
#include "windows/elements/pretty_timer.h"
#include "windows/window_manager.h"

namespace Corvane {

void TelevisorWidgetScript::Describe(engine::Type<TelevisorWidgetScript>& type) {
  type.Field("btn", &TelevisorWidgetScript::btn)
      .Field("tooltip", &TelevisorWidgetScript::tooltip)
      .Inject(&TelevisorWidgetScript::Init);
  Hears(type, &TelevisorWidgetScript::OnTVTimerChange);
}

// It has to hear of these also while it is not to be seen.
void TelevisorWidgetScript::OnCreate() {
  btn->click.Add(this, &TelevisorWidgetScript::OnClick);
  EventManager::Subscribe(this, &TelevisorWidgetScript::OnAvailability);
  EventManager::Subscribe(this, &TelevisorWidgetScript::OnConnection);
  EventManager::Subscribe(this, &TelevisorWidgetScript::OnMenu);
  EventManager::Subscribe(this, &TelevisorWidgetScript::OnPurchase);
  Update();
}

// Asks only whether a video is loaded, not whether views are left. With all of them used up the
// television must stay, or nobody could read the tooltip.
void TelevisorWidgetScript::Update() {
  Object().SetActive(!ConfsController::Instance()->IsLocked(engine::EnumName(AdTypes::Televisor)) &&
                     !PurchasesController::Instance()->IsPayingUser() &&
                     NetworkController::Instance()->NetworkReachable && adsController->IsSomeAdLoaded());
}

/// While one is watched there is no other, but the television stays.
void TelevisorWidgetScript::OnAvailability(const Ads_AvailabilityChanged& event) {
  // The news that no video is ready is passed over here, but any other event that calls Update can
  // still hide it.
  if (event.IsAvailable) Update();
}

void TelevisorWidgetScript::OnClick() { WindowManager::TryShowWindow<TelevisorWindow>(); }

void TelevisorWidgetScript::OnTVTimerChange(const Ads_TVTimerChange& event) {
  const bool available = adsController->IsAdAvailableAndLoaded(AdTypes::Televisor);
  btn->interactable = available;
  // Button and tooltip are opposites, so a tap either opens the window or explains the wait.
  tooltip->SetEnabled(!available);
  const int64_t seconds = event.Timer.MsLong() / 1000;
  // The text is rebuilt only when the whole second changes: 65400 ms and 65100 ms both give 65, so
  // the second is skipped. While a film is available the stored second is left alone.
  if (available || std::exchange(lastTimeSeconds, seconds) == seconds) return;
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("PRETTY", PrettyTimer::TextOf(event.Timer));
  tooltip->ForceUpdateText("Advertising/Televisor/WidgetTooltip", &parameters);
}

}  // namespace Corvane
