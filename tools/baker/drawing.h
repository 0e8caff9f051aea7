#pragma once

#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "picture.h"

namespace baker {

/// A drawing in one of its colours: what becomes one sprite.
struct Drawing {
  std::string name;  ///< "ui/button-green"
  std::string svg;
  float width = 0, height = 0;  ///< in the 1920 × 1080 layout
  std::string pivot, border;
  bool seldom = false;  ///< Marked as `data-seldom`: it leaves the first pages to those that are often seen together.
};

/// A drawing as pixels, without its transparent borders.
struct Render {
  Picture picture;
  int trimX = 0, trimY = 0;
};

/// Reads a file. `data-colours="red:#e8544a blue:#4d8fd6"` on its root makes one drawing for each
/// colour, with that colour as the file's `currentColor` and its name after the file's.
std::vector<Drawing> ReadDrawings(const std::filesystem::path& file, const std::string& name);

/// Draws with rsvg-convert, or takes the result of an earlier run from the cache; names the cached file.
Render Draw(const Drawing& drawing, int scale, const std::filesystem::path& cache);
std::filesystem::path CacheFile(const Drawing& drawing, int scale, const std::filesystem::path& cache);

}  // namespace baker
