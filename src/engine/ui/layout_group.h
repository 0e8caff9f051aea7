#pragma once

#include "engine/ui/layout.h"

namespace engine {

/// Free room around what a group holds.
struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;
  float Before(Axis axis) const { return axis == Axis::X ? left : top; }
  float Both(Axis axis) const { return axis == Axis::X ? left + right : top + bottom; }
  bool operator==(const Padding&) const = default;
};
template <>
struct Content<Padding> {
  static constexpr const char* expected = "one number, or four: left right top bottom";
  static bool Text(Padding& value, std::string_view text, const ContentPlace&);
};

/// Base of what places the children of its object. Places are counted from the upper left corner.
class LayoutGroup : public Layout, public SizeWisher {
 public:
  static void Describe(Type<LayoutGroup>& type);

  const Padding& GetPadding() const { return padding; }
  void SetPadding(const Padding& value) { Change(padding, value); }
  Vec2 Spacing() const { return spacing; }
  void SetSpacing(Vec2 value) { Change(spacing, value); }
  /// Where the children lie when there is room left: 0 left or top, 0.5 in the middle, 1 right or bottom.
  Vec2 Alignment() const { return alignment; }
  void SetAlignment(Vec2 value) { Change(alignment, value); }

  Wish Wanted(Axis) const override { return {}; }

 protected:
  /// The active children that take part.
  std::vector<Rectangle*> Items() const;
  /// The length that an item has without the group's doing.
  static float OwnLength(const Rectangle& item, Axis axis);
  static void Place(Rectangle& item, Axis axis, float start);
  static void Place(Rectangle& item, Axis axis, float start, float length);
  float Room(Axis axis) const;
  /// Where a content of that length begins.
  float Start(Axis axis, float length) const;

  template <class V>
  void Change(V& field, const V& value) {
    if (field == value) return;
    field = value;
    Changed();
  }

  Padding padding;
  Vec2 spacing, alignment;
};

}  // namespace engine
