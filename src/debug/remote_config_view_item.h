#pragma once

#include <functional>

#include "configuration/remote/remote_config_provider.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace Corvane {

/// One remote value: what it is, and what the tester puts in its place.
class RemoteConfigViewItem : public engine::Component {
 public:
  using Override = std::function<void(RemoteValue)>;
  static void Describe(engine::Type<RemoteConfigViewItem>& type);

  void Show(const std::string& key, const RemoteValue& value);
  /// From now on the value can be changed; `paths` are texts to choose from.
  void LetOverride(const std::vector<std::string>& paths, Override override);

 private:
  void OnSwitch(bool on) { override(on); }
  void OnWritten(std::string text);
  void OnPick(int option);

  RemoteValue value;
  Override override;
  engine::Ref<engine::Text> keyLabel, originValueLabel;
  engine::Ref<engine::InputField> overrideInputField;
  engine::Ref<engine::Toggle> originToggle, overrideToggle;
  engine::Ref<engine::Dropdown> availableValuesDropdown;
};

}  // namespace Corvane
