#include "bot/hustle.h"

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/person_walker.h"
#include "level/flow/level_controller.h"

namespace Corvane {

static void SetHaste(float haste) {
  for (PersonWalker* one : engine::AtWork<PersonWalker>::All()) one->haste = haste;
}

void Hustle::OnDeactivate() { SetHaste(1); }

void Hustle::OnLateFrame() {
  constexpr double interval = 0.2;
  constexpr double patience = 1.2;
  constexpr float running = 2, sprinting = 3;
  const double now = engine::Clock::Get().Time();
  if (now < nextLook) return;
  nextLook = now + interval;
  const bool isIdle = LevelController::Undecided() && !taps.Any();
  if (!isIdle) busyUntil = now;
  SetHaste(!isIdle ? 1 : now < busyUntil + patience ? running : sprinting);
  if (isIdle) EventManager::Fire(CustomEvent{"all-seen-to"});
}

}  // namespace Corvane
