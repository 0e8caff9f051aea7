/*
 * Keeps one fill height for each column of a page and puts each rectangle where its top edge y is
 * smallest, leftmost among equals.
 */
#include "packer.h"

#include <algorithm>

namespace baker {

std::optional<Packer::Place> Packer::Add(int width, int height) {
  std::optional<Place> best;
  for (int x = 0; x + width <= int(heights.size()); ++x) {
    // Starting one column further left is no worse when both are equally filled, so this start is
    // skipped.
    if (x > 0 && heights[std::size_t(x)] == heights[std::size_t(x) - 1]) continue;
    // The rectangle rests on the fullest column beneath it. With heights 5 5 3 3, one of 2 × 4
    // goes to x 2, y 3, and those columns become 7.
    const int y = *std::max_element(heights.begin() + x, heights.begin() + x + width);
    if (y + height <= limit && (!best || y < best->y)) best = Place{x, y};
  }
  if (best) std::fill_n(heights.begin() + best->x, width, best->y + height);
  return best;
}

int Packer::UsedHeight() const { return *std::max_element(heights.begin(), heights.end()); }

}  // namespace baker
