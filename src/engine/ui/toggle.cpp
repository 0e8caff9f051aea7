/*
 * Holds a yes or no and shows it by activating one of two objects. An accepted click flips it
 * through SetOn, which updates the objects before it tells the listeners.
 */
#include "engine/ui/toggle.h"

namespace engine {

void Toggle::Describe(Type<Toggle>& type) {
  type.Base<Selectable>()
      .Field("isOn", &Toggle::isOn)
      .Field("on", &Toggle::on)
      .Field("off", &Toggle::off)
      .Field("changed", &Toggle::changed)
      .Call("SetOn", static_cast<void (Toggle::*)(bool)>(&Toggle::SetOn));
}

void Toggle::SetOn(bool value, Notify notify) {
  // An unchanged value is not told, which also ends a loop of two toggles that set each other.
  if (value == isOn) return;
  isOn = value;
  Show();
  if (notify == Notify::Yes) changed.Invoke(Object(), isOn);
}

void Toggle::OnPointerClick(PointerEvent& event) {
  if (TakesClick(event)) SetOn(!isOn);
}

void Toggle::Show() {
  if (on) on->SetActive(isOn);
  if (off) off->SetActive(!isOn);
}

}  // namespace engine
