#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

class SettingsController;
struct Settings_MusicChange;
struct Settings_SoundChange;

/// Turns the player's two sound switches into the volumes of the music's and the sounds' groups.
class AudioSettings : public engine::Component {
 public:
  static void Describe(engine::Type<AudioSettings>& type);

  void Init(SettingsController& settingsController);
  void UpdateMusic(bool on);
  void UpdateSound(bool on);

  void OnStart() override;

 private:
  void OnMusicChange(const Settings_MusicChange& event);
  void OnSoundChange(const Settings_SoundChange& event);

  SettingsController* settings = nullptr;
  std::string musicMixerGroup = "Music", soundMixerGroup = "Sound";
  std::string musicVolumeParameter = "Switch", soundVolumeParameter = "Switch";
};

}  // namespace Corvane
