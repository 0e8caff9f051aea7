/*
 * Plays the chosen tap sound whenever the button on the same object is clicked; without a button
 * there it stays silent.
 */
#include "sound/button_sound_clicker.h"

#include "engine/ui/button.h"
#include "sound/sound_manager.h"

namespace Corvane {

void ButtonSoundClicker::Describe(engine::Type<ButtonSoundClicker>& type) {
  type.Field("sound", &ButtonSoundClicker::sound);
}

void ButtonSoundClicker::OnStart() {
  if (auto* button = Get<engine::Button>()) button->click.Add(this, &ButtonSoundClicker::OnClick);
}

void ButtonSoundClicker::OnClick() {
  // Indexed by the value of Clicks, so both must keep the same order.
  static constexpr AudioEvent events[] = {AudioEvent::CommonButtonTap, AudioEvent::AcceptButtonTap,
                                          AudioEvent::CancelButtonTap};
  Sound::Play(events[size_t(sound)]);
}

}  // namespace Corvane
