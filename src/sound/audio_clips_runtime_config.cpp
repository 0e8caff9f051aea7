/*
 * Turns the catalogue's clip lists into ready records and picks one for an event. The records are
 * built from Clips on the first request and kept in infos, from which GetInfo draws at random
 * through GetAllInfos. An event without clips gets the error clip.
 */
#include "sound/audio_clips_runtime_config.h"

#include "engine/base/log.h"
#include "engine/collections/pick.h"

namespace Corvane {

void AudioClipsRuntimeConfig::Item::Describe(engine::Type<Item>& type) {
  type.Field("key", &Item::Key).Field("bundle", &Item::BundleName).Field("clips", &Item::AudioClips);
}

void AudioClipsRuntimeConfig::Describe(engine::Type<AudioClipsRuntimeConfig>& type) {
  type.Field("errorClip", &AudioClipsRuntimeConfig::ErrorClipPath).Field("clips", &AudioClipsRuntimeConfig::Clips);
}

// For "Assets/Resources/Sfx/tap.ogg" the resources path becomes "Sfx/tap" and the name "tap.ogg".
// Without a slash rfind gives npos, and npos + 1 is 0, so the name is the whole path.
static ClipInfo GenerateInfo(const std::string& assetPath, const std::string& bundleName) {
  ClipInfo info{bundleName, assetPath, assetPath, assetPath.substr(assetPath.rfind('/') + 1)};
  if (assetPath.starts_with(AudioClipsRuntimeConfig::PrefixPath))
    info.ResourcesPath.erase(0, AudioClipsRuntimeConfig::PrefixPath.size());
  if (size_t dot = info.ResourcesPath.rfind('.'); dot != std::string::npos) info.ResourcesPath.erase(dot);
  return info;
}

const std::vector<ClipInfo>* AudioClipsRuntimeConfig::GetAllInfos(AudioEvent event) {
  if (infos.empty())
    for (const Item& item : Clips) {
      // Items that repeat a key add to the same list.
      std::vector<ClipInfo>& all = infos[item.Key];
      for (const std::string& clip : item.AudioClips) all.push_back(GenerateInfo(clip, item.BundleName));
    }
  if (auto found = infos.find(event); found != infos.end()) return &found->second;
  engine::Log::Error("AudioClipsRuntimeConfig error. Not found clips from {}", engine::EnumName(event));
  return nullptr;
}

const ClipInfo& AudioClipsRuntimeConfig::GetInfo(AudioEvent event) {
  const std::vector<ClipInfo>* all = GetAllInfos(event);
  if (all && !all->empty()) return engine::PickAny(*all);
  // Kept in a member because a reference to it is returned.
  errorInfo = {{}, ErrorClipPath, ErrorClipPath, {}};
  return errorInfo;
}

}  // namespace Corvane
