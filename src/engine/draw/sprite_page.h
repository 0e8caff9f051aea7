#pragma once

#include <future>
#include <memory>
#include <optional>
#include <string>

#include "engine/draw/texture.h"

namespace engine {

/// One large picture that holds many sprites. It comes into the graphics memory when something on it is drawn, and may
/// leave it again when it has not been drawn for a while.
class SpritePage {
 public:
  SpritePage(std::string file, float scale) : file(std::move(file)), scale(scale) {}
  explicit SpritePage(Picture picture) : own(std::move(picture)) {}
  explicit SpritePage(std::shared_ptr<Target> target) : target(std::move(target)) {}

  /// Pixels for each unit of the layout.
  float Scale() const { return scale; }

  /// Begins to read its file on another thread.
  void Request();
  /// True while its file is being read.
  bool Loading() const;
  /// The texture, read now if it has to be; null when its file cannot be read.
  const Texture* Use();
  /// The pixels, in rows as the texture has them.
  std::optional<Picture> Read() const;
  bool Loaded() const { return texture != nullptr; }
  /// True when it can be drawn without waiting for a file.
  bool Ready() const { return texture || target || (reading.valid() && !Loading()); }
  uint64_t LastUse() const { return lastUse; }
  /// Leaves the graphics memory until it is drawn again.
  void Release() { texture.reset(); }

  /// Counts up with every frame that is drawn.
  static inline uint64_t frame = 0;

 private:
  std::string file;
  float scale = 1;
  std::optional<Picture> own;
  std::shared_ptr<Target> target;
  std::future<std::optional<Picture>> reading;
  std::unique_ptr<Texture> texture;
  uint64_t lastUse = 0;
  bool broken = false;
};

}  // namespace engine
