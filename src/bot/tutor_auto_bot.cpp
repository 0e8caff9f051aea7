#include "bot/tutor_auto_bot.h"

#include "bot/taps/tutor_taps.h"
#include "engine/time/clock.h"

namespace Corvane {

void TutorAutoBot::Update() {
  const double now = engine::Clock::Get().RealTime();
  if (now < nextExecutionTime) return;
  nextExecutionTime = now + ExecutionInterval;
  TutorTaps::Follow();
}

}  // namespace Corvane
