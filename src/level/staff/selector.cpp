/*
 * Switches the frame and the tap area of something to choose, and passes a tap on to whoever asked
 * for the choice.
 */
#include "level/staff/selector.h"

#include "engine/collision/collider.h"

namespace Corvane {

void Selector::Describe(engine::Type<Selector>& type) {
  type.Field("greenSelector", &Selector::greenSelector)
      .Field("openSelector", &Selector::openSelector)
      .Field("fatalSelector", &Selector::fatalSelector)
      .Call("IsSelectable", &Selector::IsSelectable);
}

void Selector::SetSelectable(bool value, Advice advice) {
  // The frames follow the advice on each call, but listeners hear of it when the value itself
  // changes.
  const bool changed = std::exchange(isSelectable, value) != value;
  if (greenSelector) greenSelector->SetActive(value && advice == Advice::Best);
  if (openSelector) openSelector->SetActive(value && advice == Advice::Possible);
  if (fatalSelector) fatalSelector->SetActive(value && advice == Advice::Fatal);
  // What lies behind can be tapped unless this can.
  if (auto* area = Get<engine::Collider>()) area->SetEnabled(value);
  if (changed) onSelectionChangd.Tell(value);
}

void Selector::OnPointerDown(engine::PointerEvent&) {
  // Copied, so that the callback can replace or clear `onSelected` while it runs.
  const Callback chosen = onSelected;
  if (isSelectable && chosen) chosen();
}

}  // namespace Corvane
