/*
 * Moves pictures between PNG files and memory through libpng's simplified interface, and fills the
 * colour of invisible pixels. Failures to read or write are thrown with the file's name and
 * libpng's message.
 */
#include "picture.h"

#include <fmt/format.h>
#include <png.h>

#include <stdexcept>
#include <utility>

namespace baker {

Picture Picture::Read(const std::filesystem::path& file) {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&header, file.c_str()))
    throw std::runtime_error(fmt::format("{}: {}", file.string(), header.message));
  // Set between the two calls, this makes libpng convert whatever the file holds to four bytes a
  // pixel, the layout of Pixel.
  header.format = PNG_FORMAT_RGBA;
  Picture picture(int(header.width), int(header.height));
  if (!png_image_finish_read(&header, nullptr, picture.pixels.data(), 0, nullptr))
    throw std::runtime_error(fmt::format("{}: {}", file.string(), header.message));
  return picture;
}

void Picture::Write(const std::filesystem::path& file) const {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  header.width = png_uint_32(width);
  header.height = png_uint_32(height);
  header.format = PNG_FORMAT_RGBA;
  // Prefers quick compression to a small file.
  header.flags = PNG_IMAGE_FLAG_FAST;
  if (!png_image_write_to_file(&header, file.c_str(), 0, pixels.data(), 0, nullptr))
    throw std::runtime_error(fmt::format("{}: {}", file.string(), header.message));
}

void Picture::BleedColours() {
  // In pixels, counted in steps to the side, up or down: beside a visible pixel at x 10, colours
  // reach to x 16.
  constexpr int reach = 6;
  std::vector<std::pair<int, int>> edge;
  std::vector<bool> coloured(pixels.size());
  const auto index = [&](int x, int y) { return std::size_t(y) * std::size_t(width) + std::size_t(x); };
  const auto spread = [&](int x, int y, std::vector<std::pair<int, int>>& next) {
    for (const auto& [nextX, nextY] : {std::pair(x - 1, y), {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
      if (nextX < 0 || nextY < 0 || nextX >= width || nextY >= height || coloured[index(nextX, nextY)]) continue;
      const Pixel& from = At(x, y);
      // The alpha stays 0, so the picture looks the same.
      At(nextX, nextY) = {from.red, from.green, from.blue, 0};
      coloured[index(nextX, nextY)] = true;
      next.emplace_back(nextX, nextY);
    }
  };
  // Visible pixels are marked before anything spreads, so their own colours are not overwritten.
  for (std::size_t i = 0; i < pixels.size(); ++i) coloured[i] = pixels[i].alpha != 0;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (At(x, y).alpha != 0) spread(x, y, edge);
  // The pass above made the first ring. Each step here starts from the last ring alone, and next
  // is kept apart so that one step moves one pixel.
  for (int step = 1; step < reach; ++step) {
    std::vector<std::pair<int, int>> next;
    for (const auto& [x, y] : edge) spread(x, y, next);
    edge = std::move(next);
  }
}

}  // namespace baker
