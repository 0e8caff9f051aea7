#pragma once

#include "core/sound/sound_manager.h"
#include "engine/time/moves.h"

namespace Corvane {

/// The player cannot pay that price.
inline void TellOfLackingCrystals(engine::SceneObject& price) {
  Sound::Play(AudioEvent::ErrorFullHands);
  engine::ShakeScale(price, 0.4f, {.strength = 0.3f}).Play();
}

}  // namespace Corvane
