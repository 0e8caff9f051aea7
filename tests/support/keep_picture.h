#pragma once

#include <filesystem>
#include <string>

#include "engine/draw/picture.h"

namespace engine {

/// Leaves a picture in build/…/pictures to be looked at.
inline void KeepPicture(const Picture& picture, const std::string& name) {
  std::filesystem::create_directories("pictures");
  picture.Save("pictures/" + name + ".png");
}

}  // namespace engine
