/*
 * Checks how the settings combine the save file with the device's preferences, and that listeners
 * hear only of real changes. The fixture subscribes to the music and language events and writes
 * each one into a log.
 */
#include "menu/settings/settings_controller.h"

#include "engine/system/preferences.h"
#include "engine/text/localization.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "save/game_state.h"
#include "services/install_services.h"
#include "support/engine_test.h"
#include "support/quiet_test.h"

namespace Corvane {
namespace {

class Settings : public engine::EngineTest {
 protected:
  // The state reaches the controller through this callback, so `settings` is declared before
  // `state` and already exists here.
  Settings() : state({{"settings", [this](GameState&) { return settings; }, true}}) {
    InstallServiceBindings(engine->services);
    EventManager::Subscribe(this, &Settings::OnMusic);
    EventManager::Subscribe(this, &Settings::OnLanguage);
  }
  // The subscriptions refer to this fixture and must go before it does.
  ~Settings() override { EventManager::Drop(this); }
  void OnMusic(const Settings_MusicChange& event) { told += event.Enabled ? "music " : "silence "; }
  void OnLanguage(const Settings_LanguageChange&) { told += "language "; }

  std::shared_ptr<SettingsController> settings = std::make_shared<SettingsController>();
  GameState state;
  std::string told;
};

TEST_F(Settings, TheDevicesSwitchesWinOverTheSaveFile) {
  settings->Load(Xml("<settings music='False' sounds='False' cheats='True'/>"));
  EXPECT_FALSE(settings->MusicOn());
  EXPECT_FALSE(settings->Cheats()) << "only testers have them";
  // A stored preference of 1 beats the save's False for music, while sounds, not set here, stay
  // off.
  engine->preferences.SetInt(SettingsController::MusicOnPrefName, 1);
  settings->Load(Xml("<settings music='False' sounds='False'/>"));
  EXPECT_TRUE(settings->MusicOn());
  EXPECT_FALSE(settings->SoundsOn());
  EXPECT_EQ(told, "silence music ");
  Xml saved;
  settings->Save(saved);
  EXPECT_EQ(Written(saved), R"(<e music="True" sounds="False" cheats="False"/>)");
  EXPECT_FALSE(SettingsController().SoundsOn()) << "also without a save file";
}

TEST_F(Settings, TellOnceOfEachChange) {
  File("terms/languages.xml", R"(<languages><languages><Language code="en" name="English"/>
    <Language code="de" name="Deutsch"/></languages></languages>)");
  // The language list has to be read before "de" can be chosen.
  engine->localization.Load();
  state.Reload();
  // Reloading unchanged settings tells nobody, nor does setting the same value twice, so the log
  // holds just one "silence".
  state.Reload();
  settings->SetMusicOn(false);
  settings->SetMusicOn(false);
  engine->localization.SetLanguage("de");
  EXPECT_EQ(told, "silence language ");
}

}  // namespace
}  // namespace Corvane
