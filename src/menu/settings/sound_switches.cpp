/*
 * Ties a toggle button's look to one setting of SettingsController. The base class handles
 * activation and clicks, and the two subclasses only say which setting is read and written. Init
 * must have supplied the controller before the first activation, which reads the setting at once.
 */
#include "menu/settings/sound_switches.h"

#include "menu/settings/settings_controller.h"

namespace Corvane {

void SoundSwitch::OnActivate() {
  // Looked up once and kept, while the click handler comes and goes with each activation.
  if (!button) button = Get<engine::Button>();
  if (button) button->click.Add(this, &SoundSwitch::OnClick);
  SetIsOn(Setting());
}

void SoundSwitch::OnDeactivate() {
  if (button) button->click.Remove(this, &SoundSwitch::OnClick);
}

void SoundSwitch::OnClick() {
  // The look turns first, and its new state is what gets stored.
  SetIsOn(!IsOn());
  ChangeSetting(IsOn());
}

void MusicButton::Describe(engine::Type<MusicButton>& type) { type.Base<ToggleButton>().Inject(&MusicButton::Init); }
bool MusicButton::Setting() const { return settings->MusicOn(); }
void MusicButton::ChangeSetting(bool on) { settings->SetMusicOn(on); }

void SoundButton::Describe(engine::Type<SoundButton>& type) { type.Base<ToggleButton>().Inject(&SoundButton::Init); }
bool SoundButton::Setting() const { return settings->SoundsOn(); }
void SoundButton::ChangeSetting(bool on) { settings->SetSoundsOn(on); }

}  // namespace Corvane
