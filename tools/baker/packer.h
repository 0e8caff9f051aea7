#pragma once

#include <optional>
#include <vector>

namespace baker {

/// Finds places for rectangles on one page, each as low as the ones already placed leave it.
class Packer {
 public:
  struct Place {
    int x, y;
  };

  Packer(int width, int height) : heights(std::size_t(width)), limit(height) {}

  std::optional<Place> Add(int width, int height);
  int UsedHeight() const;

 private:
  std::vector<int> heights;  // how far each column is filled
  int limit;
};

}  // namespace baker
