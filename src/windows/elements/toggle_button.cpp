/*
 * Keeps one flag and shows it through whichever of the tint, the overlay, the sprite and the clips
 * are there. SetIsOn and OnStart both end in Redraw, which applies the whole state again even if
 * the flag is the same.
 */
#include "windows/elements/toggle_button.h"

#include "engine/animation/clip_player.h"
#include "engine/draw/sprite_content.h"

namespace Corvane {

void ToggleButton::Describe(engine::Type<ToggleButton>& type) {
  type.Field("on", &ToggleButton::on)
      .Field("off", &ToggleButton::off)
      .Field("offColor", &ToggleButton::offColor)
      .Field("spriteSwapTarget", &ToggleButton::spriteSwapTarget)
      .Field("onSprite", &ToggleButton::onSprite)
      .Field("offSprite", &ToggleButton::offSprite)
      .Field("isOn", &ToggleButton::isOn)
      .Field("button", &ToggleButton::button);
}

void ToggleButton::SetIsOn(bool value) {
  isOn = value;
  Redraw();
}

void ToggleButton::OnStart() {
  // A missing sprite is filled with the one on the target before Redraw below can swap it, so with
  // just one sprite given the other state still has a picture.
  if (spriteSwapTarget)
    for (const engine::Sprite** sprite : {&onSprite, &offSprite})
      if (!*sprite) *sprite = spriteSwapTarget->Sprite();
  Redraw();
}

void ToggleButton::Redraw() {
  if (on) on->color = isOn ? engine::Color() : offColor;
  if (off) off->Object().SetActive(!isOn);
  const engine::Sprite* sprite = isOn ? onSprite : offSprite;
  if (spriteSwapTarget && sprite) spriteSwapTarget->SetSprite(sprite);
  if (auto* clips = Get<engine::ClipPlayer>()) clips->Play(isOn ? "on" : "off");
}

}  // namespace Corvane
