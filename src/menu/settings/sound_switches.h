#pragma once

#include "windows/elements/toggle_button.h"

namespace Corvane {

class SettingsController;

/// Base of the buttons that turn a kind of sound on and off, for good.
class SoundSwitch : public ToggleButton {
 public:
  void Init(SettingsController& settingsController) { settings = &settingsController; }

  /// Another switch may have changed the setting meanwhile.
  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual bool Setting() const = 0;
  virtual void ChangeSetting(bool on) = 0;

  SettingsController* settings = nullptr;

 private:
  void OnClick();
};

class MusicButton : public SoundSwitch {
 public:
  static void Describe(engine::Type<MusicButton>& type);

 protected:
  bool Setting() const override;
  void ChangeSetting(bool on) override;
};

class SoundButton : public SoundSwitch {
 public:
  static void Describe(engine::Type<SoundButton>& type);

 protected:
  bool Setting() const override;
  void ChangeSetting(bool on) override;
};

}  // namespace Corvane
