#pragma once

#include "engine/describe/operation.h"
#include "engine/ui/selectable.h"

namespace engine {

/// Something to click on.
class Button : public Selectable, public PointerClickHandler {
 public:
  static void Describe(Type<Button>& type);

  Signal<> click;
  /// The same as a click, also when it is disabled.
  void Invoke() { click.Invoke(Object()); }

  void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
