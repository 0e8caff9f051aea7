/*
 * Plays one clip at a time on the player's object. Play finds a clip, binds it and rewinds the
 * time; Animate then moves the time on, shows that moment and makes the calls that fell due. Bound
 * clips are kept, so playing or sampling one again reuses its binding.
 */
#include "engine/animation/clip_player.h"

#include "engine/time/clock.h"

namespace engine {

void ClipPlayer::Describe(Type<ClipPlayer>& type) {
  type.Field("clips", &ClipPlayer::clips)
      .Field("speed", &ClipPlayer::speed)
      .Field("automatic", &ClipPlayer::automatic)
      .Field("unscaled", &ClipPlayer::unscaled)
      .Call("Play", &ClipPlayer::Play)
      .Call("Stop", &ClipPlayer::Stop)
      .Call("Finish", &ClipPlayer::Finish);
}

const Clip* ClipPlayer::Find(std::string_view name) const {
  for (const auto& clip : clips)
    if (name.empty() || clip->name == name) return clip.get();
  return nullptr;
}

BoundClip& ClipPlayer::Bound(const Clip& clip) {
  for (const auto& one : bound)
    if (&one->Of() == &clip) return *one;
  return *bound.emplace_back(std::make_unique<BoundClip>(clip, Object()));
}

void ClipPlayer::Play(const std::string& name) {
  const Clip* clip = Find(name);
  if (!clip || !Object().Active()) return;
  current = &Bound(*clip);
  current->Begin();
  playing = true;
  time = 0;
  called = -1;
  ++plays;
}

void ClipPlayer::Finish() {
  if (current && !current->Of().loop && time < current->Of().length) current->Show(time = current->Of().length);
  Stop();
}

void ClipPlayer::Sample(std::string_view name, float at) {
  const Clip* clip = Find(name);
  if (!clip) return;
  BoundClip& shown = Bound(*clip);
  shown.Begin();
  shown.Show(at);
}

void ClipPlayer::OnActivate() {
  BeginToMove();
  if (automatic) Play();
}

void ClipPlayer::OnDeactivate() {
  CeaseToMove();
  if (!Object().Active()) Stop();
}

void ClipPlayer::Animate() {
  if (!playing) return;
  const Clock& clock = Clock::Get();
  // The first step after Play finds `called` at -1 and leaves the time at 0, so the clip's very
  // first moment gets shown.
  if (called >= 0) time += speed * (unscaled ? clock.RealDelta() : clock.Delta());
  BoundClip& clip = *current;
  if (!clip.Of().loop && time >= clip.Of().length) playing = false;
  clip.Show(time);
  // `called` is moved on before the calls are made, and `playing` is cleared above, so a Play from
  // within an event is not overwritten; it also changes `plays`, which tells this run apart from
  // the new one.
  clip.CallEvents(std::exchange(called, time), time, Object(), [this, play = plays] { return plays != play; });
}

}  // namespace engine
