/*
 * Sends analytics events to a Java object and brings its conversion answers back to a C++
 * delegate. The constructor fetches that object once, and the other methods call through it.
 * SetDelegate stores the delegate and then registers a fresh Java proxy, whose callbacks parse the
 * JSON text they get and pass it on through a copy of the listener.
 */
#include "services/orvis/orvis_apps_flyer.h"

namespace Orvis {

OrvisAppsFlyer::OrvisAppsFlyer()
    : appsFlyer(OrvisHelper::Class("OrvisAnalytics").Call<JavaObject>("getInstance").Call<JavaObject>("getAppsFlyer")) {
}

void OrvisAppsFlyer::SetDelegate(OrvisAppsFlyerDelegate* value) {
  delegate.Set(value);
  const auto tell = [delegate = delegate](void (OrvisAppsFlyerDelegate::*what)(const Value&)) {
    return [delegate, what](const JavaArguments& given) {
      Value data = Json::Deserialize(JavaTextOf(given.at(0)));
      // A list, a number or unreadable text all become null here, so the delegate has one case to
      // check besides a dictionary.
      if (!data.is_object()) data = nullptr;
      delegate.Hear([what, data](OrvisAppsFlyerDelegate* now) { (now->*what)(data); });
    };
  };
  const auto nothing = [](const auto&) {};
  appsFlyer.Call("setConversionListener",
                 Proxy({{"onConversionDataSuccess", tell(&OrvisAppsFlyerDelegate::onConversionDataSuccess)},
                        {"onAppOpenAttribution", tell(&OrvisAppsFlyerDelegate::onAppOpenAttribution)},
                        {"onConversionDataFail", nothing},
                        {"onAttributionFailure", nothing}}));
}

void OrvisAppsFlyer::trackEvent(const std::string& eventName, const Value& values) {
  appsFlyer.Call("sendEvent", eventName, Json::Serialize(values));
}

std::string OrvisAppsFlyer::getAppsFlyerId() { return appsFlyer.Call<std::string>("getAppsFlyerId"); }

}  // namespace Orvis
