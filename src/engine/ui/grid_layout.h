#pragma once

#include "engine/ui/layout_group.h"

namespace engine {

/// Places its children in cells of one size, row after row.
class GridLayout : public LayoutGroup {
 public:
  static void Describe(Type<GridLayout>& type);

  Vec2 CellSize() const { return cellSize; }
  void SetCellSize(Vec2 value) { Change(cellSize, value); }
  int columns = 0;  ///< 0: as many as there is room for.

  Wish Wanted(Axis axis) const override;
  void Arrange(Axis axis) override;

 private:
  size_t Columns(size_t items) const;
  float Length(Axis axis, size_t cells) const;

  Vec2 cellSize{100, 100};
};

}  // namespace engine
