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

  /// The application's own identifier where the build gives none.
  const std::string& AppsFlyerAppID() const;
  /// Answers whenever the internet can be used; the backend does where the build gives none.
  std::string ConnectionTestURL() const;
  /// The game's page in the store; one of the backend's where the build gives none.
  std::string StoreURL() const;
  /// Where players vote for it.
  std::string VoteURL() const;

 private:
  std::string appsFlyerAppID, connectionTestURL, storeURL, voteURL;
};

class BuildConfigsSettings : public engine::Asset {
 public:
  static void Describe(engine::Type<BuildConfigsSettings>& type);

  /// Null when the content lacks it.
  static BuildConfigsSettings* Instance();

  /// Shows the game's page in the store.
  static void OpenStore();
  /// Shows the page where players vote for the game.
  static void OpenVote();

  BuildConfigsSettingsData settingsData;
};

}  // namespace Corvane
