#pragma once

#include "engine/scene/rectangle.h"

namespace engine {

/// Keeps its object's rectangle within the part of the screen that no notch or rounded corner covers.
class SafeArea : public Component {
 public:
  static void Describe(Type<SafeArea>& type);

  bool IgnoreXAxis = false, IgnoreYAxis = false;

  void OnCreate() override;
  /// Looks at the screen again.
  void Refresh();

 private:
  Ref<Rectangle> Panel;
  Rect LastSafeArea;  ///< In pixels.
};

}  // namespace engine
