/*
 * Has a servant fetch fuel and then keeps the errand open until a tank is chosen, by the player
 * or, when other errands wait too long, by itself. OnStart() clears the previous choice,
 * OnUpdate() shows the selectors and watches `selected`, and OnEnd() fills the chosen tank on
 * success and hides the selectors in any case.
 */
#include "level/stations/refueller.h"

#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "hotel/people/character.h"
#include "level/staff/selector.h"
#include "level/staff/task_queue.h"
#include "level/stations/fuel_tank.h"

namespace Corvane {

using engine::TaskStatus;

/// Calls `visit(FuelTank&, Selector&)` for all tanks that can be picked.
template <class Visit>
static void EachTank(const Visit& visit) {
  // Inactive selectors are included because OnEnd() switches them off, and the next errand has to
  // find them again.
  for (FuelTank* tank : engine::Scenes::Get().All<FuelTank>())
    if (auto* selector = tank->InChildren<Selector>(engine::Inactive::Include)) visit(*tank, *selector);
}

void Refueller::OnStart(Servant& servant) {
  selected = nullptr;
  waited = 0;
  TimedInteractable::OnStart(servant);
}

TaskStatus Refueller::OnUpdate(Servant& servant) {
  const TaskStatus working = TimedInteractable::OnUpdate(servant);
  if (working != TaskStatus::Success) return working;
  // The player may not know that one has to be picked, and taps other things in vain.
  constexpr float patience = 3;
  waited += engine::Clock::Get().Delta();
  const TaskQueue* errands = TaskQueue::GetInstance(servantRole);
  // The wait counts from the end of the fetching, even while the queue is empty: after 10 seconds
  // without errands, the first new one leads to a choice at once.
  const bool isForgotten = waited > patience && errands && !errands->IsEmpty();
  bool any = false;
  EachTank([&](FuelTank& tank, Selector& selector) {
    any = true;
    selector.SetSelectable(true);
    selector.onSelected = [self = engine::Ref<Refueller>(this), picked = engine::Ref<FuelTank>(tank)] {
      if (self) self->selected = picked;
    };
    selector.Object().SetActive(true);
    if (isForgotten) selected = tank;
  });
  // With nothing to pick the errand would never end.
  if (!any) return TaskStatus::Failure;
  return selected ? TaskStatus::Success : TaskStatus::Running;
}

void Refueller::OnEnd(Servant* servant, TaskStatus status) {
  if (status == TaskStatus::Success && selected) selected->SetValue(1);
  EachTank([](FuelTank&, Selector& selector) { selector.Object().SetActive(false); });
  TimedInteractable::OnEnd(servant, status);
}

}  // namespace Corvane
