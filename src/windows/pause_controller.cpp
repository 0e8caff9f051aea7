/*
 * Stops the game clock while at least one holder wants a pause. The event is fired when the state
 * changes between paused and running, not for each further holder.
 */
#include "windows/pause_controller.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "platform/panels/panel.h"

namespace Corvane {

using engine::Clock;

void PauseController::PauseBy(const void* holder) {
  bool wasPaused = IsPaused();
  pauseHolders.push_back(holder);
  Clock::Get().SetScale(0);
  if (!wasPaused) EventManager::Fire(Game_Paused{true});
}

void PauseController::UnpauseBy(const void* holder) {
  bool wasPaused = IsPaused();
  // Takes out every entry of this holder, so one call ends even several pauses by it.
  std::erase(pauseHolders, holder);
  if (IsPaused()) return;
  Clock::Get().SetScale(1);
  if (wasPaused) EventManager::Fire(Game_Paused{false});
}

void PauseController::UnpauseAll() {
  bool wasPaused = IsPaused();
  pauseHolders.clear();
  Clock::Get().SetScale(1);
  if (wasPaused) EventManager::Fire(Game_Paused{false});
}

void PauseController::Update() {
  const bool isAway = Panel::Front(), isHeld = std::ranges::count(pauseHolders, this) > 0;
  // The controller is a holder itself while a panel is in front; the comparison keeps it from
  // adding itself again every frame.
  if (isAway != isHeld) isAway ? PauseBy(this) : UnpauseBy(this);
}

void PauseController::Stop() {
  if (IsPaused()) UnpauseAll();
}

}  // namespace Corvane
