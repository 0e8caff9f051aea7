#pragma once

#include <memory>
#include <string>

#include "engine/describe/assets.h"

namespace engine {

/// A sound that can be played. Its length is read from the file, so that it is known without a sound card.
class AudioClip : public Asset {
 public:
  /// Null when the file is no Ogg Vorbis sound.
  static std::unique_ptr<AudioClip> Read(const std::string& file);

  const std::string& File() const { return file; }
  double Length() const { return length; }  ///< In seconds.

 private:
  std::string file;
  double length = 0;
};

}  // namespace engine
