/*
 * Links the testers' controls with the settings of the running bot, in both directions. `Show`
 * writes settings into the controls without notifying, and `Read` lays what the controls say over
 * settings it is given. Each change by the tester goes through `Change`, which reads, applies and
 * shows again. While no bot plays, the entries just wait in the controls until the bot is switched
 * on.
 */
#include "bot/bot_panel.h"

#include "bot/auto_bot.h"
#include "engine/base/read_text.h"

namespace Corvane {

using engine::Notify;

// Each row ties an input field to its setting and to the least value accepted. `OnCreate`, `Show`
// and `Read` all go through these rows, so a new number needs no code of its own there.
const AutoBotPanel::Number<int> AutoBotPanel::Counts[] = {
    {&AutoBotPanel::autoFinishLevelField, [](ConfigState& config) -> int& { return config.AutoFinishLevel; }, 0},
    {&AutoBotPanel::lossesForBooster, [](ConfigState& config) -> int& { return config.LossesForBooster; }, 0},
    {&AutoBotPanel::winsPerSessionField,
     [](ConfigState& config) -> int& { return config.SessionsSchedule.WinsPerSession; }, 1},
    {&AutoBotPanel::hoursBetweenSessionsField,
     [](ConfigState& config) -> int& { return config.SessionsSchedule.HoursBetweenSessions; }, 0},
    {&AutoBotPanel::sessionsPerDayField,
     [](ConfigState& config) -> int& { return config.SessionsSchedule.SessionsPerDay; }, 1},
    {&AutoBotPanel::sleepHoursField, [](ConfigState& config) -> int& { return config.SessionsSchedule.SleepHours; }, 0},
};

// A least value of 0 lets a time scale of 0 pass here; `AutoBot::ApplyConfigState` raises it to
// 0.1, and the field then shows that.
const AutoBotPanel::Number<float> AutoBotPanel::Seconds[] = {
    {&AutoBotPanel::targetTimeScaleField, [](ConfigState& config) -> float& { return config.TargetTimeScale; }, 0},
    {&AutoBotPanel::reactionInputField, [](ConfigState& config) -> float& { return config.ReactionSpeed; }, 0},
};

void AutoBotPanel::Describe(engine::Type<AutoBotPanel>& type) {
  type.Field("enableToggle", &AutoBotPanel::enableToggle)
      .Field("loggerToggle", &AutoBotPanel::loggerToggle)
      .Field("autoFinishToggle", &AutoBotPanel::autoFinishToggle)
      .Field("sessionsEmulationToggle", &AutoBotPanel::sessionsEmulationToggle)
      .Field("journalUpgradeModeDropdown", &AutoBotPanel::journalUpgradeModeDropdown)
      .Field("targetTimeScaleField", &AutoBotPanel::targetTimeScaleField)
      .Field("reactionInputField", &AutoBotPanel::reactionInputField)
      .Field("autoFinishLevelField", &AutoBotPanel::autoFinishLevelField)
      .Field("lossesForBooster", &AutoBotPanel::lossesForBooster)
      .Field("winsPerSessionField", &AutoBotPanel::winsPerSessionField)
      .Field("hoursBetweenSessionsField", &AutoBotPanel::hoursBetweenSessionsField)
      .Field("sessionsPerDayField", &AutoBotPanel::sessionsPerDayField)
      .Field("sleepHoursField", &AutoBotPanel::sleepHoursField);
}

void AutoBotPanel::OnCreate() {
  // `Read` and `Show` cast between the index in this list and the enum, so the order has to match
  // the enum's values.
  journalUpgradeModeDropdown->SetOptions(
      {engine::EnumName(JournalUpgradesMode::Casual), engine::EnumName(JournalUpgradesMode::Hardcore)});
  // Puts the default settings into the controls, so there is something to read if the bot is
  // switched on before anything is entered.
  Show({});
  enableToggle->changed.Add(this, &AutoBotPanel::SetAutoBotEnabled);
  for (const auto& toggle : {loggerToggle, autoFinishToggle, sessionsEmulationToggle})
    toggle->changed.Add(this, &AutoBotPanel::OnSwitch);
  journalUpgradeModeDropdown->changed.Add(this, &AutoBotPanel::OnMode);
  for (const auto& count : Counts) (this->*count.field)->ended.Add(this, &AutoBotPanel::OnWritten);
  for (const auto& seconds : Seconds) (this->*seconds.field)->ended.Add(this, &AutoBotPanel::OnWritten);
}

void AutoBotPanel::OnActivate() {
  const AutoBot* bot = AutoBot::Instance();
  // Silent, or merely opening the panel would run `SetAutoBotEnabled`.
  enableToggle->SetOn(bot, Notify::No);
  // The bot may have been started elsewhere, as by a script. Without one, the last entries stay.
  if (bot) Show(bot->GetConfigState());
}

void AutoBotPanel::SetAutoBotEnabled(bool on) {
  if (on == InstanceProvider::IsOn()) return;
  // Starts from default settings, so whatever has no control here, such as `IsPerson`, gets its
  // default.
  on ? InstanceProvider::SwitchOn(Read({})) : InstanceProvider::SwitchOff();
}

void AutoBotPanel::Change() {
  AutoBot* bot = AutoBot::Instance();
  if (!bot) return;
  // Starts from the bot's own settings instead, so those without a control survive a change.
  bot->ApplyConfigState(Read(bot->GetConfigState()));
  // Shows what was really taken: 20 for the time scale comes back as 15.0.
  Show(bot->GetConfigState());
}

// Takes a copy because the rows' `setting` functions need settings they could write to. Notifying
// would call `Change` halfway through and read controls that are not filled in yet.
void AutoBotPanel::Show(ConfigState config) {
  loggerToggle->SetOn(config.LoggerEnabled, Notify::No);
  autoFinishToggle->SetOn(config.AutoFinishEnabled, Notify::No);
  sessionsEmulationToggle->SetOn(config.SessionEmulationEnabled, Notify::No);
  journalUpgradeModeDropdown->SetValue(int(config.JournalUpgradesMode), Notify::No);
  for (const auto& count : Counts) (this->*count.field)->SetValue(std::to_string(count.setting(config)), Notify::No);
  for (const auto& seconds : Seconds)
    (this->*seconds.field)->SetValue(fmt::format("{:.1f}", seconds.setting(config)), Notify::No);
}

ConfigState AutoBotPanel::Read(ConfigState config) const {
  config.LoggerEnabled = loggerToggle->IsOn();
  config.AutoFinishEnabled = autoFinishToggle->IsOn();
  config.SessionEmulationEnabled = sessionsEmulationToggle->IsOn();
  config.JournalUpgradesMode = JournalUpgradesMode(journalUpgradeModeDropdown->Value());
  const auto read = [&](const auto& number) {
    // Starting from `least` gives the value the row's type, int or float, for `ReadNumber`.
    auto value = number.least;
    // The setting is written only after both tests. With 10 wins per session, an entry of 0 is
    // below the least value of 1, so 10 stays.
    if (engine::ReadNumber((this->*number.field)->Value(), value) && value >= number.least)
      number.setting(config) = value;
  };
  for (const auto& count : Counts) read(count);
  for (const auto& seconds : Seconds) read(seconds);
  return config;
}

}  // namespace Corvane
