/*
 * Lists remote values as rows and hands what testers change to the override decorator, if the
 * provider is one. OnStart sets up the mode list, then adds the provider's keys, then the data
 * sets that the provider does not mention. A change in a row comes back through Override, and the
 * application configs are loaded again when it can take effect.
 */
#include "debug/remote_configs_panel.h"

#include "configuration/remote/config_override_decorator.h"

namespace Corvane {

void RemoteConfigsPanel::Describe(engine::Type<RemoteConfigsPanel>& type) {
  type.Field("modeDropdown", &RemoteConfigsPanel::modeDropdown)
      .Field("configTemplate", &RemoteConfigsPanel::configTemplate)
      .Field("layoutGroup", &RemoteConfigsPanel::layoutGroup)
      .Call("ChooseMode", &RemoteConfigsPanel::ChooseMode)
      .Inject(&RemoteConfigsPanel::Init);
}

void RemoteConfigsPanel::Init(IRemoteConfigProvider& provider, ApplicationConfig<AdInfoDataSet>& adverts,
                              ApplicationConfig<UpgradesDataSet>& upgrades,
                              ApplicationConfig<PushNotificationsDataSet>& notifications) {
  configProvider = &provider;
  // Null when the provider is of another type. The mode list is then locked and the rows get no
  // callback, which ChooseMode and Override rely on, since they use the pointer unchecked.
  decorator = dynamic_cast<ConfigOverrideDecorator*>(&provider);
  configs = {&adverts, &upgrades, &notifications};
}

void RemoteConfigsPanel::OnStart() {
  std::vector<std::string> modes;
  // The position in the list is cast straight to OverrideMode later, so the names must come in the
  // order of their values, counted from 0 without gaps.
  for (const auto& [name, mode] : engine::EnumNames<OverrideMode>::names) modes.emplace_back(name);
  modeDropdown->SetOptions(modes);
  modeDropdown->interactable = decorator;
  if (decorator) modeDropdown->SetValue(int(decorator->Mode()), engine::Notify::No);

  const auto values = configProvider->GetDictionary();
  for (const auto& [key, value] : values) AddRow(key, value);
  // The makers need not have named a version for every data set; the default one can be changed all the same.
  for (const RemoteConfigData* data : RemoteConfigsSettings::Load()->ConfigsEnumerator())
    if (!values.Contains(data->RemoteConfigKey) && !data->SpreadsheetInfos.empty())
      AddRow(data->RemoteConfigKey, data->SpreadsheetInfos.front().ResourcesPath);
}

// Empty for a key that belongs to no data set, and the row then hides its list of choices. Only
// the first data set with the key counts.
static std::vector<std::string> PathsFor(const std::string& key) {
  std::vector<std::string> paths;
  for (const RemoteConfigData* data : RemoteConfigsSettings::Load()->ConfigsEnumerator()) {
    if (data->RemoteConfigKey != key) continue;
    for (const SpreadsheetInfo& version : data->SpreadsheetInfos) paths.push_back(version.ResourcesPath);
    break;
  }
  return paths;
}

void RemoteConfigsPanel::AddRow(const std::string& key, const RemoteValue& value) {
  engine::SceneObject& row = configTemplate->Object().Copy(layoutGroup.Get());
  row.SetName(key);
  row.SetActive(true);
  auto& item = *row.Get<RemoteConfigViewItem>();
  item.Show(key, value);
  // The callback keeps its own copy of the key, since it runs after this call has returned.
  if (decorator) item.LetOverride(PathsFor(key), [this, key](RemoteValue fake) { Override(key, std::move(fake)); });
}

void RemoteConfigsPanel::ChooseMode(int mode) {
  decorator->SetMode(OverrideMode(mode));
  UpdateConfigs();
}

void RemoteConfigsPanel::Override(const std::string& key, RemoteValue value) {
  decorator->SetFakeValue(key, std::move(value));
  // In another mode the value is only stored; ChooseMode loads the configs when the mode changes.
  if (decorator->Mode() == OverrideMode::OverrideValues) UpdateConfigs();
}

void RemoteConfigsPanel::UpdateConfigs() {
  for (IApplicationConfig* config : configs) config->LoadConfig();
}

}  // namespace Corvane
