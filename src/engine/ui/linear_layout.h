#pragma once

#include "engine/ui/layout_group.h"

namespace engine {

/// Base of the groups that place their children one after the other.
class LinearLayout : public LayoutGroup {
 public:
  static void Describe(Type<LinearLayout>& type);

  bool controlWidth = false, controlHeight = false;  ///< The group sets the children's sizes by their wishes.
  bool expandWidth = false, expandHeight = false;    ///< What room is left is dealt out evenly.

  Wish Wanted(Axis axis) const override;
  void Arrange(Axis axis) override;

 protected:
  explicit LinearLayout(Axis main) : main(main) {}

 private:
  bool Controls(Axis axis) const { return axis == Axis::X ? controlWidth : controlHeight; }
  bool Expands(Axis axis) const { return axis == Axis::X ? expandWidth : expandHeight; }
  Wish WishOf(const Rectangle& item, Axis axis) const;
  void ArrangeLine(Axis axis);
  void ArrangeAcross(Axis axis);

  Axis main;
};

class HorizontalLayout : public LinearLayout {
 public:
  static void Describe(Type<HorizontalLayout>& type) { type.Base<LinearLayout>(); }
  HorizontalLayout() : LinearLayout(Axis::X) {}
};

class VerticalLayout : public LinearLayout {
 public:
  static void Describe(Type<VerticalLayout>& type) { type.Base<LinearLayout>(); }
  VerticalLayout() : LinearLayout(Axis::Y) {}
};

}  // namespace engine
