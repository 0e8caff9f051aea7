/*
 * Places children in a row or column and tells the layouts around it how much room they want.
 * WishOf gives each child's wish, Wanted joins them for a parent, and Arrange uses them to place
 * the children. Along the main axis they share the room one after the other; across it each has
 * the whole room to itself.
 */
#include "engine/ui/linear_layout.h"

#include <algorithm>

namespace engine {

void LinearLayout::Describe(Type<LinearLayout>& type) {
  type.Base<LayoutGroup>()
      .Field("controlWidth", &LinearLayout::controlWidth)
      .Field("controlHeight", &LinearLayout::controlHeight)
      .Field("expandWidth", &LinearLayout::expandWidth)
      .Field("expandHeight", &LinearLayout::expandHeight);
}

Wish LinearLayout::WishOf(const Rectangle& item, Axis axis) const {
  Wish wish;
  if (Controls(axis))
    wish = WantedBy(item.Object(), axis);
  else
    wish.least = wish.preferred = OwnLength(item, axis);
  // Expanding gives each item at least a share of 1, so those without a share of their own take
  // part in what is left.
  if (Expands(axis)) wish.share = std::max(wish.share, 1.0f);
  return wish;
}

Wish LinearLayout::Wanted(Axis axis) const {
  Wish all;
  std::vector<Rectangle*> items = Items();
  for (const Rectangle* item : items) {
    Wish wish = WishOf(*item, axis);
    // Along the main axis wishes add up, across it the largest counts: items of 30 and 50 want 80
    // one way and 50 the other.
    auto join = [&](float& sum, float value) { sum = axis == main ? sum + value : std::max(sum, value); };
    join(all.least, wish.least);
    join(all.preferred, wish.preferred);
    join(all.share, wish.share);
  }
  float fixed = padding.Both(axis);
  if (axis == main && !items.empty()) fixed += Along(spacing, axis) * float(items.size() - 1);
  all.least += fixed;
  all.preferred += fixed;
  return all;
}

void LinearLayout::Arrange(Axis axis) { axis == main ? ArrangeLine(axis) : ArrangeAcross(axis); }

void LinearLayout::ArrangeLine(Axis axis) {
  std::vector<Rectangle*> items = Items();
  if (items.empty()) return;
  std::vector<Wish> wishes;
  Wish all;
  for (const Rectangle* item : items) {
    // The reference is good only until the next emplace_back, which may move the wishes.
    const Wish& wish = wishes.emplace_back(WishOf(*item, axis));
    all.least += wish.least;
    all.preferred += wish.preferred;
    all.share += wish.share;
  }
  // Between the least and the preferred lengths all give way alike; what is left over goes by the shares.
  float gaps = Along(spacing, axis) * float(items.size() - 1), room = Room(axis) - gaps;
  // With a least sum of 100, a preferred sum of 200 and a room of 150 the ease is 0.5, so an item
  // between 20 and 60 gets 40. Equal sums give 1, which avoids dividing by zero.
  float ease = all.preferred > all.least ? std::clamp((room - all.least) / (all.preferred - all.least), 0.0f, 1.0f) : 1;
  // With a room of 260, a preferred sum of 200 and 3 shares, each share is worth 20.
  float rest = all.share > 0 ? std::max(0.0f, room - all.preferred) / all.share : 0;
  auto slot = [&](const Wish& wish) { return wish.least + (wish.preferred - wish.least) * ease + wish.share * rest; };
  float total = gaps;
  for (const Wish& wish : wishes) total += slot(wish);
  float at = Start(axis, total);
  for (size_t i = 0; i < items.size(); ++i) {
    float length = slot(wishes[i]);
    // An item whose size is not controlled keeps its length and is aligned in its slot: 60 long in
    // a slot of 100, at 0.5, it begins 20 in.
    if (Controls(axis))
      Place(*items[i], axis, at, length);
    else
      Place(*items[i], axis, at + (length - wishes[i].preferred) * Along(alignment, axis));
    at += length + Along(spacing, axis);
  }
}

void LinearLayout::ArrangeAcross(Axis axis) {
  for (Rectangle* item : Items()) {
    Wish wish = WishOf(*item, axis);
    float length = wish.preferred;
    // Any share fills the whole room. The clamp needs least to be no more than preferred, which
    // WantedBy sees to.
    if (Controls(axis)) length = wish.share > 0 ? Room(axis) : std::clamp(Room(axis), wish.least, wish.preferred);
    Place(*item, axis, Start(axis, length), length);
  }
}

}  // namespace engine
