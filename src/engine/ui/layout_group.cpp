/*
 * The arithmetic that groups share to choose their children, measure the room within the padding
 * and set rectangles. Starts and lengths count from the upper left corner, downwards for Y, and
 * Place turns them into anchored positions, where up is positive.
 */
#include "engine/ui/layout_group.h"

#include "engine/ui/content_size_fitter.h"
#include "engine/ui/layout_element.h"

namespace engine {

bool Content<Padding>::Text(Padding& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  // A single number counts for all four sides; any other count than one or four fails and leaves
  // the value as it was.
  if (numbers.size() == 1) numbers.assign(4, numbers[0]);
  if (numbers.size() != 4) return false;
  value = {numbers[0], numbers[1], numbers[2], numbers[3]};
  return true;
}

void LayoutGroup::Describe(Type<LayoutGroup>& type) {
  type.Field("padding", &LayoutGroup::padding)
      .Field("spacing", &LayoutGroup::spacing)
      .Field("alignment", &LayoutGroup::alignment);
}

std::vector<Rectangle*> LayoutGroup::Items() const {
  std::vector<Rectangle*> items;
  for (const auto& child : Object().Children()) {
    if (!child->ActiveSelf() || !child->InterfaceRectangle()) continue;
    const LayoutElement* element = child->Get<LayoutElement>();
    if (!element || !element->ignoreLayout) items.push_back(child->InterfaceRectangle());
  }
  return items;
}

float LayoutGroup::OwnLength(const Rectangle& item, Axis axis) {
  // Parents are arranged before their children, so a fitter on the item has not run yet and its
  // rectangle may still have the old length.
  const ContentSizeFitter* fitter = item.Get<ContentSizeFitter>();
  return fitter && fitter->Enabled() && fitter->Fits(axis) ? fitter->Length(axis) : Along(item.Size(), axis);
}

void LayoutGroup::Place(Rectangle& item, Axis axis, float start) { Place(item, axis, start, OwnLength(item, axis)); }

void LayoutGroup::Place(Rectangle& item, Axis axis, float start, float length) {
  constexpr Vec2 corner{0, 1};
  // Read before the anchors change, to keep the length along the other axis. With both anchors in
  // one corner the size delta is the size itself.
  Vec2 size = item.Size();
  item.SetAnchors(corner, corner);
  Vec2 position = item.AnchoredPosition(), pivot = item.Pivot();
  if (axis == Axis::X) {
    size.x = length;
    position.x = start + length * pivot.x;
  } else {
    size.y = length;
    // With start 10, length 40 and a pivot of 0.5, y becomes -10 - 20 = -30.
    position.y = -start - length * (1 - pivot.y);
  }
  item.SetSizeDelta(size);
  item.SetAnchoredPosition(position);
}

float LayoutGroup::Room(Axis axis) const {
  const Rectangle* own = Object().InterfaceRectangle();
  return own ? Along(own->Size(), axis) - padding.Both(axis) : 0;
}

float LayoutGroup::Start(Axis axis, float length) const {
  // With 10 of padding before, a room of 200, a length of 120 and an alignment of 0.5, this is 10
  // + 40 = 50.
  return padding.Before(axis) + (Room(axis) - length) * Along(alignment, axis);
}

}  // namespace engine
