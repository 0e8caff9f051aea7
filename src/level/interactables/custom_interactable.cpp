/*
 * Lets content decide when a station is closed and what its use sets off. The flag is asked before
 * the fuel check of the base class. Two signals frame the timed work, one at its start and one
 * only after it ended in success.
 */
#include "level/interactables/custom_interactable.h"

#include "level/staff/hint.h"
#include "level/staff/servant.h"

namespace Corvane {

void CustomInteractable::Describe(engine::Type<CustomInteractable>& type) {
  type.Base<TimedInteractable>()
      .Field("onStart", &CustomInteractable::onStart)
      .Field("onDone", &CustomInteractable::onDone)
      .Field("isUnavailable", &CustomInteractable::isUnavailable)
      .Field("unavailableHint", &CustomInteractable::unavailableHint)
      .Call("SetUnavailable", &CustomInteractable::SetUnavailable);
}

Interactable::CanStartResult CustomInteractable::CanStart(Servant* servant, HintList* hints) {
  if (!IsUnavailable()) return TimedInteractable::CanStart(servant, hints);
  return WithHint(Refused(unavailableHint ? unavailableHint->Key() : "", servant), hints);
}

void CustomInteractable::OnStart(Servant& servant) {
  TimedInteractable::OnStart(servant);
  onStart.Invoke(Object());
}

// The base goes first, so that fuel, timer and queue mark are settled before anyone hears of it. A
// cancelled use ends with Failure and fires nothing.
void CustomInteractable::OnEnd(Servant* servant, engine::TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status == engine::TaskStatus::Success) onDone.Invoke(Object());
}

}  // namespace Corvane
