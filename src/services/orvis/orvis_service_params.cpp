/*
 * Turns the start parameters into Android bundles and into dictionaries under the iOS names. Each
 * record lists its values once in a table, whose rows give the Android name, the iOS name, the
 * value and whether it is secret; both forms are built from that table. Bundles and dictionaries
 * carry the real values, while ToString builds the dictionary with the secret ones hidden.
 */
#include "services/orvis/orvis_service_params.h"

namespace Orvis {

using Partner = OrvisExternalSDKParams::Partner;

// Lets the fourth entry of a table row say what it means; rows without it are not secret.
static constexpr bool Secret = true;

namespace {

enum class Secrets { Written, Hidden };

Value DictionaryOf(const OrvisParameters& parameters, Secrets secrets = Secrets::Written) {
  Value dictionary = Value::object();
  // Rows without an iOS name are left out. A flag stays a JSON boolean and a text a text; a hidden
  // value becomes the text ***, which the variant holds as a string and not as a flag.
  for (const auto& [androidKey, key, value, isSecret] : parameters)
    if (*key)
      std::visit([&](const auto& held) { dictionary[key] = held; },
                 isSecret && secrets == Secrets::Hidden ? "***" : value);
  return dictionary;
}

// The option tables mark no row as secret, so they are written without passing `secrets` on. Once
// one of them gets a secret row, it must be passed there too, or ToString would show the value.
Value DictionaryOf(const OrvisServiceParams& params, Secrets secrets) {
  Value dictionary = DictionaryOf(params.Parameters(), secrets);
  dictionary["iosExtraOptions"] = DictionaryOf(params.IOSExtraOptions.Parameters());
  dictionary["androidExtraOptions"] = DictionaryOf(params.AndroidExtraOptions.Parameters());
  return dictionary;
}

// Each partner is an object under its iOS name, so of two partners with the same name the later
// one replaces the earlier.
Value DictionaryOf(const OrvisExternalSDKParams& params, Secrets secrets) {
  Value dictionary = Value::object();
  for (const Partner& partner : params.partners) dictionary[partner.iosKey] = DictionaryOf(partner.parameters, secrets);
  return dictionary;
}

void Fill(OrvisAndroidBundle& bundle, const OrvisParameters& parameters) {
  // Whether a value is secret plays no part here, since the SDK needs the real one.
  for (const auto& [key, iosKey, value, isSecret] : parameters)
    if (!*key)
      continue;
    else if (const bool* flag = std::get_if<bool>(&value))
      bundle.putBoolean(key, *flag);
    else
      bundle.putString(key, std::get<std::string>(value));
}

/// Partners get texts alone.
OrvisAndroidBundle BundleOf(const Partner& partner) {
  OrvisAndroidBundle bundle;
  // The flag is looked up first, but the condition is the Android name: a row without one is
  // skipped. A `Debug` that is true goes in as "debug" with the text "true".
  for (const auto& [key, iosKey, value, isSecret] : partner.parameters)
    if (const bool* flag = std::get_if<bool>(&value); *key)
      bundle.putString(key, flag ? (*flag ? "true" : "false") : std::get<std::string>(value));
  // Being in the list is what turns a partner on, so no table needs a row for it.
  bundle.putString("enable", "true");
  return bundle;
}

}  // namespace

// The app's id has no Android name because initWithParams gives it to Java as an argument of its
// own.
OrvisParameters OrvisServiceParams::Parameters() const {
  return {{"", "appId", AppId},
          {"", "appSecret", AppSecret, Secret},
          {"debug", "debug", Debug},
          {"testDevice", "testDevice", TestDevice},
          {"crashReports", "crashReports", CrashReportEnabled},
          {"locations", "locations", LocationTrackingEnabled}};
}

// No row has an Android name, so these reach the dictionary alone. "pushNotifications" is a flag
// here, but the sender's id in the Android table.
OrvisParameters OrvisServiceParams::OrvisExtraOptionsiOS::Parameters() const {
  return {{"", "badgeReset", ShouldResetBadge},
          {"", "pushNotifications", AllowPushNotifications},
          {"", "OrvisNotificationCenterSupported", OrvisNotificationCenterSupported},
          {"", "storePath", StorePath},
          {"", "disablePaymentsCheck", DisablePaymentsCheck},
          {"", "automaticPaymentTracking", AutomaticPaymentTracking},
          {"", "defferedOrvisNotificationCenterStart", DefferedOrvisNotificationCenterStart},
          {"", "automaticallyShowIDFARequestAtStartup", AutomaticallyShowIDFARequestAtStartup}};
}

OrvisParameters OrvisServiceParams::OrvisExtraOptionsAndroid::Parameters() const {
  return {{"pushNotifications", "pushNotifications", PushNotificationsSenderId},
          {"localPushNotifications", "localPushNotifications", LocalPushNotificationsEnabled},
          {"pushIcon", "pushIcon", PushIcon},
          {"pushLargeIcon", "pushLargeIcon", PushLargeIcon},
          {"billing", "billing", BillingType}};
}

// Both tables go into one flat bundle, so their Android names must differ from each other. The
// dictionary nests the options instead.
OrvisAndroidBundle OrvisServiceParams::ToBundle() const {
  OrvisAndroidBundle bundle;
  Fill(bundle, Parameters());
  Fill(bundle, AndroidExtraOptions.Parameters());
  return bundle;
}

// Holds the secrets in clear; for a log take ToString.
Value OrvisServiceParams::ToDictionary() const { return DictionaryOf(*this, Secrets::Written); }
std::string OrvisServiceParams::ToString() const { return Json::Serialize(DictionaryOf(*this, Secrets::Hidden)); }

OrvisAndroidBundle OrvisExternalSDKParams::ToBundle() const {
  OrvisAndroidBundle bundle;
  for (const Partner& partner : partners) bundle.putBundle(partner.androidKey, BundleOf(partner));
  return bundle;
}

Value OrvisExternalSDKParams::ToDictionary() const { return DictionaryOf(*this, Secrets::Written); }
std::string OrvisExternalSDKParams::ToString() const { return Json::Serialize(DictionaryOf(*this, Secrets::Hidden)); }

// The conversion lets this record be put straight into `partners`.
OrvisVantrellParams::operator Partner() const {
  return {"Vantrell",
          "vantrellParams",
          {{"appId", "appId", AppId}, {"", "forwardMetrics", ForwardMetrics}, {"debug", "Debug", Debug}}};
}

// ToString shows the developer key as ***, while the bundle and the dictionary carry it as it is.
// The iTunes id goes to the dictionary alone.
OrvisAppsFlyerParams::operator Partner() const {
  return {"AppsFlyer",
          "appsFlyerParams",
          {{"app_key", "app_key", AppsFlyerDevKey, Secret}, {"", "iTunesID", AppleAppId}, {"debug", "Debug", Debug}}};
}

}  // namespace Orvis
