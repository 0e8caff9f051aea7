#pragma once

#include "engine/ui/layout.h"

namespace engine {

/// Overrules what the other components of its object tell layouts about their size; negative numbers leave it to them.
class LayoutElement : public Component {
 public:
  static void Describe(Type<LayoutElement>& type);

  bool ignoreLayout = false;  ///< It lies where it is put, whatever the group around it does.
  Vec2 least{-1, -1}, preferred{-1, -1}, share{-1, -1};

  void Decide(Wish& wish, Axis axis) const;
  void OnActivate() override { Layouts::Get().Changed(Object()); }
  void OnDeactivate() override { Layouts::Get().Changed(Object()); }
};

}  // namespace engine
