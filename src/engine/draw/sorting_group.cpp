/*
 * Lets content set the layer and order the Renderer sorts by.
 */
#include "engine/draw/sorting_group.h"

namespace engine {

void SortingGroup::Describe(Type<SortingGroup>& type) {
  type.Field("sortingLayer", &SortingGroup::sortingLayer).Field("order", &SortingGroup::order);
}

}  // namespace engine
