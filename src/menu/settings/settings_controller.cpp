/*
 * Keeps the music, sound and cheat switches, and passes language changes on as events. The
 * constructor reads the preferences, so both sound switches have a value before any save is
 * loaded. Load and Save then move all three through the save's XML, while the setters tell
 * listeners about changes made in play.
 */
#include "menu/settings/settings_controller.h"

#include "configuration/general_configs.h"
#include "engine/system/preferences.h"
#include "engine/text/localization.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/analytics/analytics_controller_old.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::Preferences;

static bool GetBoolFromPlayerPrefs(const char* key, bool def) { return Preferences::Get().Int(key, def) != 0; }

static void SetBoolToPlayerPrefs(const char* key, bool value) {
  Preferences::Get().SetInt(key, value);
  Preferences::Get().Save();
}

SettingsController::SettingsController()
    : musicOn(GetBoolFromPlayerPrefs(MusicOnPrefName, true)),
      soundsOn(GetBoolFromPlayerPrefs(SoundsOnPrefName, true)) {}

// Init and Reset are a pair: without the removal, a later Init would add the handler a second
// time.
void SettingsController::Init() { engine::Localization::Get().changed.Add(this, &SettingsController::LangChanged); }
void SettingsController::Reset() { engine::Localization::Get().changed.Remove(this, &SettingsController::LangChanged); }
void SettingsController::LangChanged() { EventManager::Fire(Settings_LanguageChange{}); }

void SettingsController::Load(pugi::xml_node node) {
  // The save's value is only the default for a missing preference. With music off in the save and
  // a stored preference of 1, the music is on.
  musicOn = GetBoolFromPlayerPrefs(MusicOnPrefName, XmlUtils::GetAttrValue(node, "music", musicOn));
  soundsOn = GetBoolFromPlayerPrefs(SoundsOnPrefName, XmlUtils::GetAttrValue(node, "sounds", soundsOn));
  // Cheats have no preference, and a save that has them on counts only for a tester.
  cheatsOn = XmlUtils::GetAttrValue(node, "cheats", cheatsOn) && GeneralConfigs::IsCheater();
  // Fired even when nothing has changed, so that listeners take over the loaded values.
  EventManager::Fire(Settings_MusicChange{musicOn});
  EventManager::Fire(Settings_SoundChange{soundsOn});
}

void SettingsController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "music", musicOn);
  XmlUtils::AddAttrValue(element, "sounds", soundsOn);
  XmlUtils::AddAttrValue(element, "cheats", cheatsOn);
  SetBoolToPlayerPrefs(MusicOnPrefName, musicOn);
  SetBoolToPlayerPrefs(SoundsOnPrefName, soundsOn);
}

template <class Change>
void SettingsController::Switch(bool& setting, bool value, const char* analyticsEvent) {
  // Setting the same value again sends no analytics, fires no event and marks no change.
  if (setting == value) return;
  // Stored before the event goes out, so a listener that asks the controller gets the new value.
  setting = value;
  AnalyticsControllerOld::CustomEvent(analyticsEvent, {{"on", value}});
  EventManager::Fire(Change{value});
  ChangeState();
}

void SettingsController::SetMusicOn(bool value) { Switch<Settings_MusicChange>(musicOn, value, "MusicVolumeChange"); }
void SettingsController::SetSoundsOn(bool value) {
  Switch<Settings_SoundChange>(soundsOn, value, "SoundsVolumeChange");
}

// The next write that something else causes takes the switch along.
void SettingsController::SetCheats(bool value) {
  if (cheatsOn == value) return;
  cheatsOn = value;
  EventManager::Fire(Cheats_ON{value});
}

}  // namespace Corvane
