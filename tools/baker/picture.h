#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace baker {

struct Pixel {
  std::uint8_t red = 0, green = 0, blue = 0, alpha = 0;
};

/// A bitmap with straight alpha, rows from the top.
class Picture {
 public:
  Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * std::size_t(height)) {}

  static Picture Read(const std::filesystem::path& file);
  void Write(const std::filesystem::path& file) const;

  int Width() const { return width; }
  int Height() const { return height; }
  Pixel& At(int x, int y) { return pixels[std::size_t(y) * std::size_t(width) + std::size_t(x)]; }
  const Pixel& At(int x, int y) const { return pixels[std::size_t(y) * std::size_t(width) + std::size_t(x)]; }

  /// Gives transparent pixels the colour of their visible neighbours, so that filtering shows no dark fringe.
  void BleedColours();

 private:
  int width, height;
  std::vector<Pixel> pixels;
};

}  // namespace baker
