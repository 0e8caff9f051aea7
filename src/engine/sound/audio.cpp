/*
 * Plays clips through the sound device and keeps an entry for each voice with its group, volume
 * and end time. The clock alone decides when a voice has ended: Find treats it as gone from then
 * on, and the next Play removes its entry. Loudness combines a voice's own volume with those of
 * its group, and is passed to the device again whenever one of them changes.
 */
#include "engine/sound/audio.h"

#include <cmath>
#include <limits>

#include "engine/sound/audio_clip.h"
#include "engine/time/clock.h"

namespace engine {

Audio::Voice Audio::Play(const AudioClip& clip, std::string_view group, float volume, bool loop) {
  std::erase_if(voices, HasEnded);
  const double length = loop ? std::numeric_limits<double>::infinity() : clip.Length();
  // The entry comes before the sound, since Loudness needs its group and volume.
  Playing& playing = voices.emplace_back(Playing{.voice = ++last,
                                                 .heard = 0,
                                                 .group = std::string(group),
                                                 .volume = volume,
                                                 .ends = Clock::Get().RealTime() + length});
  playing.heard = device->Play(clip, loop, Loudness(playing));
  return last;
}

void Audio::Stop(Voice voice) {
  Playing* playing = Find(voice);
  if (!playing) return;
  device->Stop(playing->heard);
  voices.erase(voices.begin() + (playing - voices.data()));
}

void Audio::SetPaused(Voice voice, bool paused) {
  Playing* playing = Find(voice);
  if (!playing || playing->paused == paused) return;
  const double now = Clock::Get().RealTime();
  // A voice that ends at 100 and is paused at 90 keeps 10 as what is left; resumed at 200, it ends
  // at 210. A loop stays at infinity both ways.
  playing->ends += paused ? -now : now;
  playing->paused = paused;
  device->SetPaused(playing->heard, paused);
}

std::vector<Audio::Voice> Audio::PauseLoops() {
  std::vector<Voice> loops;
  for (const Playing& playing : voices)
    if (!playing.paused && std::isinf(playing.ends)) loops.push_back(playing.voice);
  for (const Voice voice : loops) SetPaused(voice, true);
  return loops;
}

void Audio::SetSilent(bool silent) {
  for (const Playing& playing : voices)
    if (!playing.paused) device->SetPaused(playing.heard, silent);
}

void Audio::SetVolume(Voice voice, float volume) {
  Playing* playing = Find(voice);
  if (!playing || playing->volume == volume) return;
  playing->volume = volume;
  device->SetLoudness(playing->heard, Loudness(*playing));
}

bool Audio::IsPlaying(Voice voice) const {
  const Playing* playing = const_cast<Audio*>(this)->Find(voice);
  return playing && !playing->paused;
}

void Audio::SetGroupVolume(std::string_view group, std::string_view name, float decibels) {
  groups[std::string(group)][std::string(name)] = decibels;
  for (const Playing& playing : voices)
    if (playing.group == group) device->SetLoudness(playing.heard, Loudness(playing));
}

float Audio::GroupVolume(std::string_view group, std::string_view name) const {
  auto volumes = groups.find(group);
  if (volumes == groups.end()) return FullVolume;
  auto volume = volumes->second.find(name);
  return volume == volumes->second.end() ? FullVolume : volume->second;
}

Audio::Playing* Audio::Find(Voice voice) {
  auto found = std::ranges::find(voices, voice, &Playing::voice);
  return found == voices.end() || HasEnded(*found) ? nullptr : &*found;
}

float Audio::Loudness(const Playing& playing) const {
  float decibels = FullVolume;
  if (auto volumes = groups.find(playing.group); volumes != groups.end())
    for (const auto& [name, volume] : volumes->second) decibels += volume;
  if (decibels <= Mute) return 0;
  return std::min(1.0f, std::clamp(playing.volume, 0.0f, 1.0f) * std::pow(10.0f, decibels / 20));
}

bool Audio::HasEnded(const Playing& playing) { return !playing.paused && Clock::Get().RealTime() >= playing.ends; }

}  // namespace engine
