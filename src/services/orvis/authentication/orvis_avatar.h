#pragma once

#include <filesystem>
#include <optional>

#include "engine/draw/picture.h"

namespace Orvis {

/// The picture of a player, which the SDK hands over as a file.
struct OrvisAvatar {
  std::optional<engine::Picture> picture;
  bool failed = false;

  /// The one folder whose files are taken.
  static std::filesystem::path Folder();
  /// Reads the file and deletes it. An empty path is no picture.
  static OrvisAvatar Take(const std::filesystem::path& file);
};

}  // namespace Orvis
