/*
 * Maps the data set settings to named fields of an asset, loads that asset and lists its four data
 * sets. The Describe methods nest: the settings hold RemoteConfigData, which in turn holds a list
 * of SpreadsheetInfo.
 */
#include "configuration/remote_configs_settings.h"

#include "engine/base/log.h"

namespace Corvane {

void SpreadsheetInfo::Describe(engine::Type<SpreadsheetInfo>& type) {
  type.Field("ResourcesPath", &SpreadsheetInfo::ResourcesPath).Field("Url", &SpreadsheetInfo::Url);
}

void RemoteConfigData::Describe(engine::Type<RemoteConfigData>& type) {
  // The content's field is called SpreadsheetInfo although the member is plural; renaming the
  // string would break the match with existing content.
  type.Field("RemoteConfigKey", &RemoteConfigData::RemoteConfigKey)
      .Field("SpreadsheetInfo", &RemoteConfigData::SpreadsheetInfos);
}

void RemoteConfigsSettings::Describe(engine::Type<RemoteConfigsSettings>& type) {
  type.Field("PushNotificationsSettings", &RemoteConfigsSettings::PushNotificationsSettings)
      .Field("InAppsSettings", &RemoteConfigsSettings::InAppsSettings)
      .Field("UpgradesSettings", &RemoteConfigsSettings::UpgradesSettings)
      .Field("AdvertisementSettings", &RemoteConfigsSettings::AdvertisementSettings);
}

const RemoteConfigsSettings* RemoteConfigsSettings::Load() {
  const auto* settings = engine::Assets::Get().Load<RemoteConfigsSettings>(DefaultResourcesAssetPath);
  if (!settings) engine::Log::Error("RemoteConfigsSettings doesn't found at path: '{}'!", DefaultResourcesAssetPath);
  return settings;
}

// The pointers lead into this object, so they are valid only as long as it lives.
std::vector<const RemoteConfigData*> RemoteConfigsSettings::ConfigsEnumerator() const {
  return {&PushNotificationsSettings, &InAppsSettings, &UpgradesSettings, &AdvertisementSettings};
}

}  // namespace Corvane
