#include <SDL.h>
#include <SDL_mixer.h>
#include <dlfcn.h>

#include <thread>
#include <unordered_set>

#include "engine/base/log.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/limiter.h"
#include "engine/sound/sound_device.h"
#include "engine/system/main_thread.h"

namespace engine {

namespace {

constexpr int Rate = 44100, BufferedSamples = 1024, Channels = 64;
constexpr double LongestAtOnce = 2;    ///< Longer clips are decoded aside, so that no frame waits for them.
constexpr Uint32 OneMoment = 40;       ///< Milliseconds in which the same sound is heard only once.
constexpr double ShortestStream = 30;  ///< Clips of at least so many seconds are music, which is not decoded whole.

int MixerVolume(float loudness) { return int(std::lround(loudness * MIX_MAX_VOLUME)); }

/// Plays through SDL's mixer. It has one stream, which the music uses; everything else is decoded once and kept. When
/// all channels sound, the oldest sound that would end by itself makes room.
class Loudspeakers final : public SoundDevice {
 public:
  Loudspeakers() {
    Mix_AllocateChannels(Channels);
    Mix_SetPostMix(&Loudspeakers::Limit, &limiter);
  }
  ~Loudspeakers() override {
    Mix_SetPostMix(nullptr, nullptr);
    Mix_HaltMusic();
    Mix_HaltChannel(-1);
    Mix_FreeMusic(stream);
    workers.clear();
    chunks.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  Playing Play(const AudioClip& clip, bool loop, float loudness) override {
    if (clip.Length() >= ShortestStream && !Mix_PlayingMusic()) return PlayStream(clip, loop, loudness);
    // Six guests who are glad together would only be louder, not more.
    const Uint32 now = SDL_GetTicks();
    const auto justBegan = [&](const Use& use) {
      return use.clip == &clip && !use.loop && now - use.began < OneMoment;
    };
    if (!loop && std::ranges::any_of(uses, justBegan)) return 0;
    const bool ready = clip.Length() <= LongestAtOnce || chunks.contains(&clip);
    Mix_Chunk* chunk = ready ? Decoded(clip) : &silence;
    if (!chunk) return 0;
    const int channel = FreeChannel();
    if (channel < 0) return 0;
    Mix_Volume(channel, MixerVolume(loudness));
    if (Mix_PlayChannel(channel, chunk, loop || !ready ? -1 : 0) < 0) return 0;
    uses[size_t(channel)] = {++last, loop, &clip, now};
    if (!ready) DecodeAside(clip, last);
    return last;
  }

  void SetLoudness(Playing playing, float loudness) override {
    if (IsStream(playing)) Mix_VolumeMusic(MixerVolume(loudness));
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_Volume(channel, MixerVolume(loudness));
  }

  void SetPaused(Playing playing, bool paused) override {
    if (IsStream(playing)) paused ? Mix_PauseMusic() : Mix_ResumeMusic();
    if (const int channel = ChannelOf(playing); channel >= 0) paused ? Mix_Pause(channel) : Mix_Resume(channel);
  }

  void Stop(Playing playing) override {
    if (IsStream(playing)) Mix_HaltMusic();
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_HaltChannel(channel);
  }

  void ForgetSilent() override {
    std::unordered_set<const Mix_Chunk*> heard;
    for (int channel = 0; channel < Channels; ++channel)
      if (Mix_Playing(channel)) heard.insert(Mix_GetChunk(channel));
    std::erase_if(chunks, [&](const auto& one) { return !heard.contains(one.second.get()); });
  }

 private:
  using Chunk = std::shared_ptr<Mix_Chunk>;
  struct Use {
    Playing playing = 0;
    bool loop = false;
    const AudioClip* clip = nullptr;
    Uint32 began = 0;
  };

  Playing PlayStream(const AudioClip& clip, bool loop, float loudness) {
    Mix_FreeMusic(stream);
    stream = Mix_LoadMUS(clip.File().c_str());
    Mix_VolumeMusic(MixerVolume(loudness));
    if (!stream || Mix_PlayMusic(stream, loop ? -1 : 1) != 0) return Complain(clip.File()), 0;
    return streamed = ++last;
  }

  static Chunk Decode(const std::string& file) {
    Chunk chunk(Mix_LoadWAV(file.c_str()), &Mix_FreeChunk);
    if (!chunk) Complain(file);
    return chunk;
  }

  Mix_Chunk* Decoded(const AudioClip& clip) {
    auto [entry, added] = chunks.try_emplace(&clip);
    if (added) entry->second = Decode(clip.File());
    return entry->second.get();
  }

  void DecodeAside(const AudioClip& clip, Playing playing) {
    workers.emplace_back([this, &clip, playing, file = clip.File()] {
      MainThread::Post([this, &clip, playing, chunk = Decode(file), worker = std::this_thread::get_id()] {
        chunks.try_emplace(&clip, chunk);
        Begin(playing, chunks[&clip].get());
        std::erase_if(workers, [&](const std::jthread& one) { return one.get_id() == worker; });
      });
    });
  }

  /// Puts the sound in the place of the silence that was held for it.
  void Begin(Playing playing, Mix_Chunk* chunk) {
    const int channel = ChannelOf(playing);
    if (channel < 0 || !Mix_Playing(channel)) return;
    const bool paused = Mix_Paused(channel);
    Mix_HaltChannel(channel);
    if (chunk) Mix_PlayChannel(channel, chunk, uses[size_t(channel)].loop ? -1 : 0);
    if (paused) Mix_Pause(channel);
  }

  int FreeChannel() const {
    int oldest = -1;
    for (int channel = 0; channel < Channels; ++channel) {
      if (!Mix_Playing(channel)) return channel;
      const Use& use = uses[size_t(channel)];
      if (!use.loop && (oldest < 0 || use.playing < uses[size_t(oldest)].playing)) oldest = channel;
    }
    return oldest;
  }

  int ChannelOf(Playing playing) const {
    if (playing == 0) return -1;
    auto found = std::ranges::find(uses, playing, &Use::playing);
    return found == uses.end() ? -1 : int(found - uses.begin());
  }
  bool IsStream(Playing playing) const { return playing != 0 && playing == streamed; }

  /// Runs in the mixer's thread.
  static void Limit(void* limiter, Uint8* bytes, int size) {
    static_cast<Limiter*>(limiter)->Limit({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)});
  }

  static void Complain(const std::string& file) { Log::Error("{} cannot be played: {}.", file, Mix_GetError()); }

  std::array<Uint8, 4096> nothing{};
  Mix_Chunk silence{.allocated = 0, .abuf = nothing.data(), .alen = Uint32(nothing.size()), .volume = 0};
  std::unordered_map<const AudioClip*, Chunk> chunks;
  Limiter limiter{Rate};
  std::vector<std::jthread> workers;
  std::array<Use, Channels> uses;
  Mix_Music* stream = nullptr;
  Playing streamed = 0, last = 0;
};

}  // namespace

static void Ignore(const char*, int, const char*, int, const char*, ...) {}

/// The system's sound library tells the terminal of a missing sound card in a dozen lines. One is enough.
static void SilenceSystemComplaints() {
  using Listen = int (*)(decltype(&Ignore));
  if (const auto listen = reinterpret_cast<Listen>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"))) listen(&Ignore);
}

std::unique_ptr<SoundDevice> OpenLoudspeakers() {
  SilenceSystemComplaints();
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    // Fractions can add up beyond what is loudest, which is then the limiter's to mend.
    if (Mix_OpenAudio(Rate, AUDIO_F32SYS, 2, BufferedSamples) == 0) return std::make_unique<Loudspeakers>();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  Log::Info("There is no sound, since no loudspeakers were found: {}.", SDL_GetError());
  return std::make_unique<SoundDevice>();
}

}  // namespace engine
