#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {

/// Pixels in memory: rows from the top, four bytes each (red, green, blue, alpha).
struct Picture {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;

  Picture() = default;
  Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height) * 4) {}

  /// Reads a picture file of any common kind; nothing when it cannot be read. Works on any thread.
  static std::optional<Picture> Load(const std::string& path);
  /// The same from a file's bytes, such as a downloaded picture.
  static std::optional<Picture> Decode(std::span<const uint8_t> bytes);
  /// Writes a PNG file; throws when it cannot be written.
  void Save(const std::string& path) const;

  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
  const uint8_t* At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

  /// Colours times alpha, the form in which all textures are kept: edges stay clean at every size.
  void Premultiply();
};

}  // namespace engine
