#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/draw/picture.h"

namespace engine {

/// A picture in the graphics memory. Colours are premultiplied by alpha.
class Texture {
 public:
  enum class Kind { Picture, Glyphs, Target };

  Texture(int width, int height, Kind kind);
  /// With smaller copies of itself, so that it also looks smooth when drawn small.
  explicit Texture(const Picture& premultiplied);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width; }
  int Height() const { return height; }
  unsigned Id() const { return id; }
  /// Replaces a part; one byte of coverage for each pixel of a texture of glyphs.
  void Write(int x, int y, int partWidth, int partHeight, const uint8_t* data);

  /// Graphics memory taken by all textures together.
  static size_t TotalBytes() { return totalBytes; }
  /// The numbers of those that show something else than in the last frame. New ones are among them, since they may have
  /// the number of one that is gone.
  static std::vector<unsigned>& Changed() { return changed; }
  void NoteChange() const { changed.push_back(id); }

 private:
  static size_t totalBytes;
  static inline std::vector<unsigned> changed;

  int width, height;
  Kind kind;
  unsigned id = 0;
  size_t bytes = 0;
};

/// A picture that can be drawn into.
class Target {
 public:
  Target(int width, int height);
  ~Target();
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  int Width() const { return texture.Width(); }
  int Height() const { return texture.Height(); }
  const engine::Texture& Texture() const { return texture; }
  unsigned Framebuffer() const { return framebuffer; }
  Picture Read() const;

 private:
  engine::Texture texture;
  unsigned framebuffer = 0, stencil = 0;
};

/// Reads the pixels of what is being drawn into.
Picture ReadPixels(unsigned framebuffer, int width, int height);

}  // namespace engine
