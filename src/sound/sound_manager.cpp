/*
 * Plays one-shot sounds, pooled and looping sources, music and ambience, each through WithClip,
 * which runs a callback at once for a loaded clip or after Load has fetched it. Since a callback
 * may run frames later, those for pool, loops and music check again whether their request still
 * stands. Game code comes in through the Sound functions, which drop calls while there is no
 * manager or catalogue. A level start empties the clip cache and destroys the pool and loop
 * sources, but leaves the music source alone.
 */
#include "sound/sound_manager.h"

#include "engine/describe/assets.h"
#include "engine/draw/camera.h"
#include "engine/sound/audio.h"

namespace Corvane {

using engine::AudioClip;
using engine::AudioSource;
using engine::Ref;

static constexpr const char* soundGroup = "Sound";

void SoundManager::Describe(engine::Type<SoundManager>& type) {
  type.Field("effects", &SoundManager::audioSource)
      .Field("music", &SoundManager::musicAudioSource)
      .Field("ambience", &SoundManager::ambienceAudioSource)
      .Field("catalogue", &SoundManager::config);
}

// Clips

void SoundManager::WithClip(const ClipInfo& info, Use use) {
  if (auto found = clips.find(info.ResourcesPath); found != clips.end()) return use(*found->second);
  std::vector<Use>& waiting = loading[info.ResourcesPath];
  waiting.push_back(std::move(use));
  // Only the first waiter starts a load: three requests for one path while it loads make one Load
  // and three callbacks, run in the order of asking.
  if (waiting.size() == 1) Start(Load(info.ResourcesPath));
}

void SoundManager::WithAllClips(AudioEvent event, const Use& use) {
  const std::vector<ClipInfo>* all = config->GetAllInfos(event);
  if (!all) return;
  for (const ClipInfo& info : *all) WithClip(info, use);
}

engine::Routine SoundManager::Load(std::string path) {
  co_await engine::NextFrame();
  AudioClip* clip = engine::Assets::Get().Load<AudioClip>(path);
  // Taken out before the callbacks run, so one that asks for a clip again cannot change the list
  // being walked. After a failed load the entry is gone too, and the next request tries anew.
  std::vector<Use> waiting = std::move(loading[path]);
  loading.erase(path);
  if (!clip) co_return;
  clips[path] = clip;
  for (const Use& use : waiting) use(*clip);
}

void SoundManager::AfterLevelStarted() {
  if (ambienceAudioSource) ambienceAudioSource->Stop();
  for (const Source& source : poolSources)
    if (source) source->Destroy();
  for (const auto& [key, source] : loops)
    if (source) source->Destroy();
  poolSources.clear();
  pool.clear();
  loops.clear();
  clips.clear();
  engine::Audio::Get().ForgetSilent();
}

// Short sounds

void SoundManager::Play(AudioEvent event) {
  if (event == AudioEvent::Unknown) return;
  WithClip(config->GetInfo(event), [this](AudioClip& clip) { audioSource->PlayOneShot(&clip); });
}

void SoundManager::PlayAll(AudioEvent event) {
  WithAllClips(event, [this](AudioClip& clip) { audioSource->PlayOneShot(&clip); });
}

void SoundManager::Caching(AudioEvent event) {
  // The empty callback plays nothing; the clips just stay in the cache until the next level start.
  WithAllClips(event, [](AudioClip&) {});
}

// Lasting sounds

AudioSource& SoundManager::AddSource() {
  AudioSource& source = Object().Add<AudioSource>();
  source.group = soundGroup;
  return source;
}

// Gives the key its present source, else an idle one from the pool, else a new one.
AudioSource& SoundManager::Book(Key key) {
  if (auto found = pool.find(key); found != pool.end()) return *found->second;
  for (const Source& source : poolSources) {
    if (source->IsPlaying() || source->loop) continue;
    // Unlinks former keys: if A's sound has ended and B takes over its source, a late StopInPool
    // by A must not silence B.
    std::erase_if(pool, [&](const auto& link) { return link.second == source; });
    pool[key] = source;
    return *source;
  }
  AudioSource& made = AddSource();
  poolSources.push_back(made);
  pool[key] = made;
  return made;
}

void SoundManager::PlayInPool(AudioEvent event, Key key, bool loop) {
  const ClipInfo& info = config->GetInfo(event);
  // The error record has no bundle name, so an event without clips is silent here, while Play
  // sounds the error clip.
  if (info.AssetPath.empty() || info.BundleName.empty()) return;
  Book(key);
  WithClip(info, [this, key, loop](AudioClip& clip) {
    auto found = pool.find(key);
    if (found == pool.end()) return;
    found->second->clip = &clip;
    found->second->loop = loop;
    found->second->Play();
  });
}

void SoundManager::StopInPool(Key key) {
  auto found = pool.find(key);
  if (found == pool.end()) return;
  found->second->Stop();
  // Book passes over sources with loop set, so without this a stopped one could not be taken by
  // another key.
  found->second->loop = false;
  pool.erase(found);
}

void SoundManager::StartLoop(AudioEvent event, Key key, Ref<engine::SceneObject> place) {
  // A second start under the same key is ignored, even for another event.
  if (!key || loops.contains(key)) return;
  Source source = AddSource();
  source->loop = true;
  loops[key] = source;
  WithClip(config->GetInfo(event), [this, key, source](AudioClip& clip) {
    // Stopped meanwhile, or stopped and started anew: then another source stands under the key.
    auto found = loops.find(key);
    if (found == loops.end() || !(found->second == source) || !source) return;
    source->clip = &clip;
    source->Play();
  });
  if (place) Start(WatchPlace(source, place));
}

engine::Routine SoundManager::WatchPlace(Source source, Ref<engine::SceneObject> place) {
  while (source && place) {
    // Tests only the point of the place's position, not its size; without a main camera the source
    // stays as it is.
    if (const engine::Camera* camera = engine::Camera::Main())
      source->SetEnabled(camera->PixelRect().Contains(camera->WorldToScreen(place->Position()).Flat()));
    co_await engine::NextFrame();
  }
}

void SoundManager::StopLoop(Key key) {
  auto found = loops.find(key);
  if (found == loops.end()) return;
  if (found->second) found->second->Destroy();
  loops.erase(found);
}

// Music and ambience

void SoundManager::PlayMusic(AudioEvent event, bool loop) {
  if (event == AudioEvent::Unknown) return;
  const ClipInfo& info = config->GetInfo(event);
  int request = ++musicRequest;
  WithClip(info, [this, request, loop, path = info.AssetPath](AudioClip& clip) {
    // If A is still loading as request 1 when B is asked for as request 2, A's callback compares 1
    // with 2 and gives way.
    if (request != musicRequest) return;
    // An event with several clips may draw a different one, and then the music does change.
    if (lastMusic == path && musicAudioSource->IsPlaying()) return;
    musicAudioSource->clip = &clip;
    musicAudioSource->loop = loop;
    musicAudioSource->Play();
    lastMusic = path;
  });
}

void SoundManager::PlayAmbience(AudioEvent event) {
  if (event == AudioEvent::Unknown) return;
  WithClip(config->GetInfo(event), [this](AudioClip& clip) {
    ambienceAudioSource->clip = &clip;
    ambienceAudioSource->loop = true;
    ambienceAudioSource->Play();
  });
}

// The facade

template <class Call, class... Arguments>
static void IfThere(Call call, Arguments... arguments) {
  // Several of the methods use config without a check of their own and rely on this one.
  if (SoundManager* manager = SoundManager::Instance(); manager && manager->HasCatalogue())
    (manager->*call)(arguments...);
}

void Sound::Play(AudioEvent event) { IfThere(&SoundManager::Play, event); }
void Sound::PlayAll(AudioEvent event) { IfThere(&SoundManager::PlayAll, event); }
void Sound::Caching(AudioEvent event) { IfThere(&SoundManager::Caching, event); }
void Sound::PlayInPool(AudioEvent event, SoundManager::Key key, bool loop) {
  IfThere(&SoundManager::PlayInPool, event, key, loop);
}
void Sound::StopInPool(SoundManager::Key key) { IfThere(&SoundManager::StopInPool, key); }
void Sound::StartLoop(AudioEvent event, SoundManager::Key key, Ref<engine::SceneObject> place) {
  IfThere(&SoundManager::StartLoop, event, key, place);
}
void Sound::StopLoop(SoundManager::Key key) { IfThere(&SoundManager::StopLoop, key); }
void Sound::PlayMusic(AudioEvent event, bool loop) { IfThere(&SoundManager::PlayMusic, event, loop); }
void Sound::PlayAmbience(AudioEvent event) { IfThere(&SoundManager::PlayAmbience, event); }

}  // namespace Corvane
