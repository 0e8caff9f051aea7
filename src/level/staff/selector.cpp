#include "level/staff/selector.h"

#include "engine/collision/collider.h"

namespace Corvane {

void Selector::Describe(engine::Type<Selector>& type) {
  type.Field("greenSelector", &Selector::greenSelector)
      .Field("redSelector", &Selector::redSelector)
      .Field("arrow", &Selector::arrow)
      .Call("IsSelectable", &Selector::IsSelectable);
}

void Selector::SetSelectable(bool value, bool isBest) {
  const bool changed = std::exchange(isSelectable, value) != value;
  if (greenSelector) greenSelector->SetActive(value);
  if (redSelector) redSelector->SetActive(!value);
  if (arrow) arrow->SetActive(isBest);
  // What lies behind can be tapped unless this can.
  if (auto* area = Get<engine::Collider>()) area->SetEnabled(value);
  if (changed) onSelectionChangd.Tell(value);
}

void Selector::OnPointerDown(engine::PointerEvent&) {
  const Callback chosen = onSelected;
  if (isSelectable && chosen) chosen();
}

}  // namespace Corvane
