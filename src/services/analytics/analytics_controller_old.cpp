/*
 * Reports the start of the game and the showing and hiding of windows. Init sends the start events
 * and then subscribes the two window handlers, which pass through CustomEvent to one shared Send.
 * That one gives the event to Facebook when it is ready and to AppsFlyer in any case, provided the
 * analytics service exists.
 */
#include "services/analytics/analytics_controller_old.h"

#include "events/event_manager.h"
#include "events/window_events.h"
#include "services/orvis/orvis_apps_flyer.h"
#include "windows/window_controller.h"

namespace Corvane {

using enum AnalyticsSink;

// Numbers and flags keep their type in the dictionary; what is neither bool, int nor float goes as
// text.
static Orvis::Value DictionaryOf(const Analytics::Parameters& parameters) {
  Orvis::Value dictionary = Orvis::Value::object();
  for (const auto& [key, value] : parameters)
    if (const bool* flag = std::get_if<bool>(&value.Held()))
      dictionary[key] = *flag;
    else if (const int* number = std::get_if<int>(&value.Held()))
      dictionary[key] = *number;
    else if (const float* fraction = std::get_if<float>(&value.Held()))
      dictionary[key] = *fraction;
    else
      dictionary[key] = value.Text();
  return dictionary;
}

/// The one that counts installations marks by a prefix whether an event came with details.
static void Send(const std::string& name, const char* prefix, const Analytics::Parameters& parameters) {
  // Without the analytics service AppsFlyer hears nothing either.
  if (!engine::Services::Get().Has<Analytics>()) return;
  Analytics& analytics = Analytics::Get();
  // An event that comes before Facebook is ready is not kept for it.
  if (analytics.IsReady(Facebook)) analytics.Send(Facebook, name, parameters);
  Orvis::OrvisAppsFlyer::getInstance().trackEvent(prefix + name, DictionaryOf(parameters));
}

void AnalyticsControllerOld::CustomEvent(const std::string& name, Analytics::Parameters parameters) {
  Send(name, "Custom_", parameters);
}
// The small letter matters: "GameStarted" becomes "custom_GameStarted", while "WindowShow" with
// its details becomes "Custom_WindowShow".
void AnalyticsControllerOld::CustomEvent(const std::string& name) { Send(name, "custom_", {}); }

void AnalyticsControllerOld::Init() {
  if (engine::Services::Get().Has<Analytics>()) Analytics::Get().Send(Engine, "game_start", {});
  CustomEvent("GameStarted");
  EventManager::Subscribe(this, &AnalyticsControllerOld::OnWindowShow);
  EventManager::Subscribe(this, &AnalyticsControllerOld::OnWindowHide);
}

void AnalyticsControllerOld::OnWindowShow(const Window_Show& event) {
  Analytics::Parameters parameters{{"window", engine::EnumName(event.Window->Type)}};
  // Only the shop's event has this key; for other windows it is absent rather than false.
  if (event.Window->Type == WindowType::ShopWindow) parameters["is_big_bank"] = false;
  CustomEvent("WindowShow", parameters);
}

void AnalyticsControllerOld::OnWindowHide(const Window_Hide& event) {
  CustomEvent("WindowHide", {{"window", engine::EnumName(event.Window->Type)}});
}

}  // namespace Corvane
