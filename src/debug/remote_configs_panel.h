#pragma once

#include "configuration/application_config.h"
#include "configuration/data_sets.h"
#include "debug/remote_config_view_item.h"
#include "services/notifications/push_notifications_data_set.h"

namespace Corvane {

class ConfigOverrideDecorator;

/// Lists the remote values, and lets testers put others in their place until the game ends. Some name the version of a
/// data set, which is read anew at once; the hotel takes new prices when it is loaded the next time.
class RemoteConfigsPanel : public engine::Component {
 public:
  static void Describe(engine::Type<RemoteConfigsPanel>& type);
  void Init(IRemoteConfigProvider& provider, ApplicationConfig<AdInfoDataSet>& adverts,
            ApplicationConfig<UpgradesDataSet>& upgrades, ApplicationConfig<PushNotificationsDataSet>& notifications);

  void OnStart() override;

 private:
  void AddRow(const std::string& key, const RemoteValue& value);
  void ChooseMode(int mode);
  void Override(const std::string& key, RemoteValue value);
  void UpdateConfigs();

  IRemoteConfigProvider* configProvider = nullptr;
  ConfigOverrideDecorator* decorator = nullptr;  ///< Null where values cannot be overridden.
  std::vector<IApplicationConfig*> configs;
  engine::Ref<engine::Dropdown> modeDropdown;
  engine::Ref<RemoteConfigViewItem> configTemplate;
  engine::Ref<engine::SceneObject> layoutGroup;  ///< Where the rows go.
};

}  // namespace Corvane
