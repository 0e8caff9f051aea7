#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/scene/component.h"

namespace engine {

/// Keeps what is below its object together: to the rest of the scene it is one thing that stands where the object
/// stands. Inside, parts are drawn by their layer and order, then as they follow each other in the tree.
class SortingGroup : public Component {
 public:
  static void Describe(Type<SortingGroup>& type);

  SortingLayer sortingLayer;
  int order = 0;
};

}  // namespace engine
