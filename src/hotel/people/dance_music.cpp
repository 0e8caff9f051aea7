#include "hotel/people/dance_music.h"

#include "engine/animation/rig_player.h"
#include "hotel/people/character.h"

namespace Corvane {

/// Over moods and gestures: whoever carries something, or waves, sways with it.
static constexpr size_t Track = 3;

engine::Routine DanceMusic::Play() {
  while (true) {
    for (const Character* one : engine::AtWork<Character>::All()) {
      auto* body = one->InChildren<engine::RigPlayer>();
      if (body && !body->Current(Track)) body->Play(Track, "sway", true);
    }
    // Those who have come since join in with the next bar.
    co_await engine::Seconds(1.2f);
  }
}

void DanceMusic::OnDeactivate() {
  for (const Character* one : engine::AtWork<Character>::All()) {
    auto* body = one->InChildren<engine::RigPlayer>();
    if (body && body->Current(Track)) body->Empty(Track, 0.3f);
  }
}

}  // namespace Corvane
