#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/describe/assets.h"
#include "sound/audio_event.h"

namespace Corvane {

/// One clip of the catalogue.
struct ClipInfo {
  std::string BundleName;
  std::string ResourcesPath;  ///< What the clip is loaded by.
  std::string AssetPath;      ///< As the catalogue has it.
  std::string AssetName;
};

/// The catalogue: which clips each event has.
class AudioClipsRuntimeConfig : public engine::Asset {
 public:
  static constexpr std::string_view PrefixPath = "Assets/Resources/";

  struct Item {
    static void Describe(engine::Type<Item>& type);
    AudioEvent Key = AudioEvent::Unknown;
    std::string BundleName;
    std::vector<std::string> AudioClips;
  };

  static void Describe(engine::Type<AudioClipsRuntimeConfig>& type);

  /// A random clip of the event, always the same record for the same clip; the error clip when it has none.
  const ClipInfo& GetInfo(AudioEvent event);
  /// Null, and an error in the log, when the event is not in the catalogue.
  const std::vector<ClipInfo>* GetAllInfos(AudioEvent event);

  std::string ErrorClipPath;
  std::vector<Item> Clips;

 private:
  std::unordered_map<AudioEvent, std::vector<ClipInfo>> infos;
  ClipInfo errorInfo;
};

}  // namespace Corvane
