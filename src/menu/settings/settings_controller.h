#pragma once

#include "save/state_controller.h"

namespace Corvane {

/// The player's music and sound switches and the testers' cheats. The two sound switches are also kept as preferences,
/// which win, so that they survive a lost save file.
class SettingsController : public SController {
 public:
  static constexpr const char* MusicOnPrefName = "Settings_MusicOn_Pref";
  static constexpr const char* SoundsOnPrefName = "Settings_SoundsOn_Pref";

  SettingsController();

  bool MusicOn() const { return musicOn; }
  void SetMusicOn(bool value);
  bool SoundsOn() const { return soundsOn; }
  void SetSoundsOn(bool value);
  bool Cheats() const { return cheatsOn; }
  void SetCheats(bool value);

  void Init() override;
  void Reset() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  std::string debugName() const override { return "SettingsController"; }

 private:
  /// Turns one of the two sound switches and tells whoever needs to know of it.
  template <class Change>
  void Switch(bool& setting, bool value, const char* analyticsEvent);
  void LangChanged();

  bool musicOn = true, soundsOn = true, cheatsOn = false;
};

}  // namespace Corvane
