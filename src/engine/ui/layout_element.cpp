/*
 * Puts its own numbers in place of an object's wishes, separately for each axis.
 */
#include "engine/ui/layout_element.h"

namespace engine {

void LayoutElement::Describe(Type<LayoutElement>& type) {
  type.Field("ignoreLayout", &LayoutElement::ignoreLayout)
      .Field("least", &LayoutElement::least)
      .Field("preferred", &LayoutElement::preferred)
      .Field("share", &LayoutElement::share);
}

void LayoutElement::Decide(Wish& wish, Axis axis) const {
  // Zero is a say too: a least of 0 replaces a wish of 40, while -1 leaves the 40.
  if (float own = Along(least, axis); own >= 0) wish.least = own;
  if (float own = Along(preferred, axis); own >= 0) wish.preferred = own;
  if (float own = Along(share, axis); own >= 0) wish.share = own;
}

}  // namespace engine
