#include "engine/ui/button.h"

namespace engine {

void Button::Describe(Type<Button>& type) {
  type.Base<Selectable>().Field("click", &Button::click).Call("Invoke", &Button::Invoke);
}

void Button::OnPointerClick(PointerEvent& event) {
  if (event.button != PointerButton::Left || !Usable()) return;
  // A tap made by code has no release.
  Release();
  Invoke();
}

}  // namespace engine
