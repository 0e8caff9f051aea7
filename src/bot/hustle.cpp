#include "bot/hustle.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/person_walker.h"
#include "level/flow/level_controller.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

/// Who has much to do goes faster the more it is, so that it pays to think ahead.
static float HasteFor(const PersonWalker& one) {
  constexpr float faster = 0.2f;
  constexpr int fewTasks = 1, manyTasks = 4;
  const auto* servant = one.Get<Servant>();
  const TaskQueue* queue = servant ? TaskQueue::GetInstance(servant->GetRole()) : nullptr;
  const int tasks = queue ? int(queue->Waiting().size()) : 0;
  return 1 + faster * float(std::clamp(tasks, fewTasks, manyTasks) - fewTasks);
}

void Hustle::OnDeactivate() {
  for (PersonWalker* one : engine::AtWork<PersonWalker>::All()) one->haste = 1;
}

void Hustle::OnLateFrame() {
  constexpr double interval = 0.2;
  constexpr double patience = 1.2;
  constexpr float running = 2, sprinting = 3;
  const double now = engine::Clock::Get().Time();
  if (now < nextLook) return;
  nextLook = now + interval;
  const bool isIdle = LevelController::Undecided() && !taps.Any();
  if (!isIdle) busyUntil = now;
  const float least = !isIdle ? 1 : now < busyUntil + patience ? running : sprinting;
  for (PersonWalker* one : engine::AtWork<PersonWalker>::All()) one->haste = std::max(least, HasteFor(*one));
  if (isIdle) EventManager::Fire(CustomEvent{"all-seen-to"});
}

}  // namespace Corvane
