#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/assets.h"

namespace Corvane {

/// One version of a data set: where its JSON text is, and the spreadsheet that it came from.
struct SpreadsheetInfo {
  static void Describe(engine::Type<SpreadsheetInfo>& type);

  std::string ResourcesPath;
  std::string Url;
};

/// A remote value can name the version of a data set to use; the first one is the default.
struct RemoteConfigData {
  static void Describe(engine::Type<RemoteConfigData>& type);

  std::string RemoteConfigKey;
  std::vector<SpreadsheetInfo> SpreadsheetInfos;
};

/// Where the data sets of the game are found.
class RemoteConfigsSettings : public engine::Asset {
 public:
  static constexpr const char* DefaultResourcesAssetPath = "Configs/GoogleSheetConfigsSettings";
  static void Describe(engine::Type<RemoteConfigsSettings>& type);

  RemoteConfigData PushNotificationsSettings, InAppsSettings, UpgradesSettings, AdvertisementSettings;

  /// Null when the content lacks it, which is logged.
  static const RemoteConfigsSettings* Load();
  /// In the order of the debug screen.
  std::vector<const RemoteConfigData*> ConfigsEnumerator() const;
};

}  // namespace Corvane
