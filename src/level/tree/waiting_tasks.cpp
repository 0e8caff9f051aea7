/*
 * Ends waits on a fired event or after real seconds. The event handler sets the flag inherited
 * from the engine's task; the timer picks its duration at each start and counts it down in OnTick.
 */
#include "level/tree/waiting_tasks.h"

#include "engine/base/random.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

using engine::TaskStatus;

void WaitForEvent::Describe(engine::Type<WaitForEvent>& type) {
  type.Base<engine::tasks::WaitForEvent>();
  Hears(type, &WaitForEvent::OnCustomEvent);
}

void WaitForEvent::OnCustomEvent(const CustomEvent& event) {
  if (event.id == eventName.Get()) eventReceived = true;
}

void WaitUnscaled::Describe(engine::Type<WaitUnscaled>& type) {
  type.Field("waitTime", &WaitUnscaled::waitTime)
      .Field("randomWait", &WaitUnscaled::randomWait)
      .Field("randomWaitMin", &WaitUnscaled::randomWaitMin)
      .Field("randomWaitMax", &WaitUnscaled::randomWaitMax);
}

void WaitUnscaled::OnStart() {
  pause = false;
  waitDuration = randomWait ? engine::Random::Get().Range(randomWaitMin.Get(), randomWaitMax.Get()) : waitTime.Get();
}

TaskStatus WaitUnscaled::OnTick() {
  // Paused ticks take nothing off: 1.5 seconds left before a pause are 1.5 after it.
  if (!pause) waitDuration -= engine::Clock::Get().RealDelta();
  return waitDuration > 0 ? TaskStatus::Running : TaskStatus::Success;
}

}  // namespace Corvane
