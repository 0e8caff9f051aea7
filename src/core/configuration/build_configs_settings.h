#pragma once

#include <string>

#include "engine/describe/assets.h"

namespace Corvane {

/// The identifiers and addresses under which this build knows its services.
struct BuildConfigsSettingsData {
  static void Describe(engine::Type<BuildConfigsSettingsData>& type);

  std::string ConfigName;
  std::string OrvisAppId, OrvisAppSecret;
  std::string VantrellAppId;
  std::string AppsFlyerDevKey;
  std::string IronSourceAppKey;
  std::string PushNotificationsSenderId;
  std::string GoogleAdAppId;
  std::string FacebookAppId;
  std::string ServerURL;  ///< The maker's backend; the start of the game fills in the local one where none is given.
  std::string ServerKey;  ///< Goes into the check value of every request to it.

  std::string ConnectionTestURL;  ///< Answers whenever the internet can be used; where none is given, the backend does.

  /// The application's own identifier where the build gives none.
  const std::string& AppsFlyerAppID() const;

 private:
  std::string appsFlyerAppID;
};

class BuildConfigsSettings : public engine::Asset {
 public:
  static void Describe(engine::Type<BuildConfigsSettings>& type);

  /// Null when the content lacks it.
  static BuildConfigsSettings* Instance();

  BuildConfigsSettingsData settingsData;
};

}  // namespace Corvane
