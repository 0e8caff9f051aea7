#pragma once

#include <optional>

#include "configuration/level_id.h"
#include "engine/scene/template.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace Corvane {

class HolidaysManager;
class SettingsController;

/// The testers' first panel: gives what a player would have to earn or wait for, and leads to any level.
class GeneralPanel : public engine::Component {
 public:
  static void Describe(engine::Type<GeneralPanel>& type);
  void Init(SettingsController& settings, HolidaysManager& holidays) {
    settingsController = &settings;
    holidaysManager = &holidays;
  }

  void OnCreate() override;
  void OnActivate() override;

 private:
  // What the player has

  void PlusCoins();
  void PlusCryst();
  void AddBoosters();
  void ShowSetItems();
  void SetItems();
  void BecomeImmortal();
  void RemoveImmortal();
  void DropLife();
  void OpenTokenBox();

  // Levels and time

  void ShowLevels();
  void ChooseLevel(int);
  void GoToLevel();
  void PlusDays();
  void PlusHours();
  void DeliverAll();
  void SkipWinStreak();

  // The game itself

  void SetHalloween(bool on);
  void SetDebugTimers(bool on);
  void SetAllLangs(bool on);
  void SetLogs(bool on);
  void SetFullLogs(bool on);
  void CheckAdverts();
  void ReadTexts();
  void Restart();
  void Reset();

  void CloseScreen();

  SettingsController* settingsController = nullptr;
  HolidaysManager* holidaysManager = nullptr;
  engine::Ref<engine::Text> greeting, account;
  engine::Ref<engine::InputField> deviceIdField;
  engine::Ref<engine::Dropdown> regsDropdown, locsDropdown, lvlsDropdown, itemsDropdown;
  engine::Ref<engine::InputField> itemsInputField, plusDaysInput, plusHoursInput;
  engine::Ref<engine::SceneObject> setItemsPanel;
  engine::Ref<engine::Toggle> showDebugTimers, showAllLangs, enableLogsToggle, fullLogsToggle;
  const engine::Template* chest = nullptr;
  LevelId level;  ///< The one that the lists show.
};

}  // namespace Corvane
