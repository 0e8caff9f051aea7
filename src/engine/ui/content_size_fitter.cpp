/*
 * Sets the object's rectangle to the length that `WantedBy` reports, one axis at a time, and
 * leaves axes set to `Free` alone.
 */
#include "engine/ui/content_size_fitter.h"

namespace engine {

template <>
struct EnumNames<ContentSizeFitter::Fit> {
  using Fit = ContentSizeFitter::Fit;
  static constexpr std::pair<const char*, Fit> names[] = {
      {"free", Fit::Free}, {"least", Fit::Least}, {"preferred", Fit::Preferred}};
};

void ContentSizeFitter::Describe(Type<ContentSizeFitter>& type) {
  type.Field("horizontal", &ContentSizeFitter::horizontal).Field("vertical", &ContentSizeFitter::vertical);
}

float ContentSizeFitter::Length(Axis axis) const {
  Wish wish = WantedBy(Object(), axis);
  return Of(axis) == Fit::Least ? wish.least : wish.preferred;
}

void ContentSizeFitter::Arrange(Axis axis) {
  Rectangle* own = Object().InterfaceRectangle();
  if (!own || !Fits(axis)) return;
  // Reads both lengths because `SetSize` takes both; the other axis is written back unchanged.
  Vec2 size = own->Size();
  (axis == Axis::X ? size.x : size.y) = Length(axis);
  own->SetSize(size);
}

}  // namespace engine
