#pragma once

#include "bot/shared_params.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"

namespace Corvane {

/// Where testers switch the bot on and off, and change its settings while it plays.
class AutoBotPanel : public engine::Component {
 public:
  static void Describe(engine::Type<AutoBotPanel>& type);

  void OnCreate() override;
  void OnActivate() override;

 private:
  template <class T>
  struct Number {
    engine::Ref<engine::InputField> AutoBotPanel::* field;
    T& (*setting)(ConfigState& config);
    T least;
  };
  static const Number<int> Counts[];
  static const Number<float> Seconds[];

  void SetAutoBotEnabled(bool on);
  void OnSwitch(bool) { Change(); }
  void OnMode(int) { Change(); }
  void OnWritten(std::string) { Change(); }
  /// Hands all to the bot, and shows what it made of it.
  void Change();
  void Show(ConfigState config);
  /// What is no number leaves the setting as it is.
  ConfigState Read(ConfigState config) const;

  engine::Ref<engine::Toggle> enableToggle, loggerToggle, autoFinishToggle, sessionsEmulationToggle;
  engine::Ref<engine::Dropdown> journalUpgradeModeDropdown;
  engine::Ref<engine::InputField> targetTimeScaleField, reactionInputField, autoFinishLevelField, lossesForBooster;
  engine::Ref<engine::InputField> winsPerSessionField, hoursBetweenSessionsField, sessionsPerDayField, sleepHoursField;
};

}  // namespace Corvane
