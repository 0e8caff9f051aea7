/*
 * Measures and places children in equal cells. Wishes and placement share `Columns` and `Length`,
 * so they agree on the grid; when `columns` is 0, the height wanted depends on the present width.
 */
#include "engine/ui/grid_layout.h"

#include <algorithm>

namespace engine {

void GridLayout::Describe(Type<GridLayout>& type) {
  type.Base<LayoutGroup>().Field("cellSize", &GridLayout::cellSize).Field("columns", &GridLayout::columns);
}

size_t GridLayout::Columns(size_t items) const {
  if (columns > 0) return size_t(columns);
  float step = cellSize.x + spacing.x;
  // Rounding must not cost a column that fits exactly.
  float fitting = step > 0 ? (Room(Axis::X) + spacing.x + 0.01f) / step : 1;
  // Room for 320 with cells of 100 and spacing of 10 gives 330.01 / 110, cut to 3 columns.
  return std::clamp<size_t>(size_t(std::max(1.0f, fitting)), 1, std::max<size_t>(1, items));
}

float GridLayout::Length(Axis axis, size_t cells) const {
  return cells == 0 ? 0 : Along(cellSize, axis) * float(cells) + Along(spacing, axis) * float(cells - 1);
}

Wish GridLayout::Wanted(Axis axis) const {
  size_t items = Items().size(), across = Columns(items);
  if (axis == Axis::Y) {
    // Rows are rounded up: 7 items in 3 columns need (7 + 2) / 3 = 3.
    float height = padding.Both(axis) + Length(axis, (items + across - 1) / across);
    return {height, height, 0};
  }
  size_t fixed = columns > 0 ? std::min(items, across) : items;
  // With a free column count, one column is the least and a single row of everything is preferred.
  float least = padding.Both(axis) + Length(axis, columns > 0 ? fixed : std::min<size_t>(1, items));
  return {least, padding.Both(axis) + Length(axis, fixed), 0};
}

void GridLayout::Arrange(Axis axis) {
  std::vector<Rectangle*> items = Items();
  size_t across = Columns(items.size()), rows = (items.size() + across - 1) / across;
  float step = Along(cellSize, axis) + Along(spacing, axis);
  for (size_t i = 0; i < items.size(); ++i) {
    // The last row may be shorter, and is aligned as well.
    size_t row = i / across, cells = axis == Axis::Y ? rows : std::min(across, items.size() - row * across);
    // With 7 items in 3 columns, the last row is aligned by the length of its 1 cell.
    float start = Start(axis, Length(axis, cells));
    Place(*items[i], axis, start + step * float(axis == Axis::X ? i % across : row), Along(cellSize, axis));
  }
}

}  // namespace engine
