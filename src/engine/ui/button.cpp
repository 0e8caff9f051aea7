/*
 * Turns a pointer click that `TakesClick` accepts into `Invoke`, which raises the signal.
 */
#include "engine/ui/button.h"

namespace engine {

void Button::Describe(Type<Button>& type) {
  type.Base<Selectable>().Field("click", &Button::click).Call("Invoke", &Button::Invoke);
}

void Button::OnPointerClick(PointerEvent& event) {
  if (TakesClick(event)) Invoke();
}

}  // namespace engine
