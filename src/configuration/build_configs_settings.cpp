/*
 * Lists the fields of the build's settings for the engine and fills gaps in them when they are
 * asked for. An empty application identifier gives way to the application's own, and empty
 * addresses are derived from ServerURL. OpenStore and OpenVote load the asset and pass the
 * resulting address on; without the asset they do nothing.
 */
#include "configuration/build_configs_settings.h"

#include "engine/system/application.h"

namespace Corvane {

// The private fields are listed under the names of their getters: "StoreURL" fills storeURL, and
// the getter derives an address only while that is empty.
void BuildConfigsSettingsData::Describe(engine::Type<BuildConfigsSettingsData>& type) {
  type.Field("ConfigName", &BuildConfigsSettingsData::ConfigName)
      .Field("OrvisAppId", &BuildConfigsSettingsData::OrvisAppId)
      .Field("OrvisAppSecret", &BuildConfigsSettingsData::OrvisAppSecret)
      .Field("VantrellAppId", &BuildConfigsSettingsData::VantrellAppId)
      .Field("AppsFlyerDevKey", &BuildConfigsSettingsData::AppsFlyerDevKey)
      .Field("AppsFlyerAppID", &BuildConfigsSettingsData::appsFlyerAppID)
      .Field("IronSourceAppKey", &BuildConfigsSettingsData::IronSourceAppKey)
      .Field("PushNotificationsSenderId", &BuildConfigsSettingsData::PushNotificationsSenderId)
      .Field("GoogleAdAppId", &BuildConfigsSettingsData::GoogleAdAppId)
      .Field("FacebookAppId", &BuildConfigsSettingsData::FacebookAppId)
      .Field("ServerURL", &BuildConfigsSettingsData::ServerURL)
      .Field("ServerKey", &BuildConfigsSettingsData::ServerKey)
      .Field("ConnectionTestURL", &BuildConfigsSettingsData::connectionTestURL)
      .Field("StoreURL", &BuildConfigsSettingsData::storeURL)
      .Field("VoteURL", &BuildConfigsSettingsData::voteURL);
}

const std::string& BuildConfigsSettingsData::AppsFlyerAppID() const {
  return appsFlyerAppID.empty() ? engine::Application::Get().Identifier() : appsFlyerAppID;
}

// The parts are joined as they are, so ServerURL has to come without a slash at its end: "host"
// gives "host/ping". The store and vote pages follow the same rule.
std::string BuildConfigsSettingsData::ConnectionTestURL() const {
  return connectionTestURL.empty() ? ServerURL + "/ping" : connectionTestURL;
}

std::string BuildConfigsSettingsData::StoreURL() const { return storeURL.empty() ? ServerURL + "/store" : storeURL; }
std::string BuildConfigsSettingsData::VoteURL() const { return voteURL.empty() ? ServerURL + "/vote" : voteURL; }

void BuildConfigsSettings::Describe(engine::Type<BuildConfigsSettings>& type) {
  type.Field("settingsData", &BuildConfigsSettings::settingsData);
}

// Asks for the asset by its path at each call, so each caller has to check for null.
BuildConfigsSettings* BuildConfigsSettings::Instance() {
  return engine::Assets::Get().Load<BuildConfigsSettings>("Configs/BuildConfigsSettings");
}

void BuildConfigsSettings::OpenStore() {
  if (const BuildConfigsSettings* build = Instance())
    engine::Application::Get().OpenAddress(build->settingsData.StoreURL());
}

void BuildConfigsSettings::OpenVote() {
  if (const BuildConfigsSettings* build = Instance())
    engine::Application::Get().OpenAddress(build->settingsData.VoteURL());
}

}  // namespace Corvane
