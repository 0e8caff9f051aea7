/*
 * Connects a rig player to its surroundings: one component stops it while the game is paused, the
 * other runs the actions listed for its events.
 */
#include "hotel/people/rig_companions.h"

#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void RigPauser::Describe(engine::Type<RigPauser>& type) { Hears(type, &RigPauser::OnPaused); }

void RigPauser::OnPaused(const Game_Paused& event) {
  if (auto* rig = Get<engine::RigPlayer>()) rig->SetEnabled(!event.isPaused);
}

void RigEventListener::OnActivate() {
  if (auto* rig = Get<engine::RigPlayer>()) rig->onEvent.Add(this, &RigEventListener::OnRigEvent);
}
void RigEventListener::OnDeactivate() {
  if (auto* rig = Get<engine::RigPlayer>()) rig->onEvent.Remove(this, &RigEventListener::OnRigEvent);
}
void RigEventListener::OnRigEvent(std::string event) {
  // Goes through a copy, so an action may change `events` without upsetting the loop. Entries with
  // the same name all run, in order.
  for (const Entry& entry : std::vector<Entry>(events))
    if (entry.eventName == event) entry.action.Invoke(Object());
}

}  // namespace Corvane
