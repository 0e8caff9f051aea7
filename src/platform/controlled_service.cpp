/*
 * Passes an answer on through a routine that first waits in real seconds; a stalling service
 * starts none, so the answer is dropped.
 */
#include "platform/controlled_service.h"

#include "engine/time/routine.h"

namespace Corvane {

static engine::Routine AnswerAfter(float seconds, std::function<void()> answer) {
  co_await engine::RealSeconds(seconds);
  answer();
}

void ControlledService::Answer(std::function<void()> answer) const {
  if (behaviour != Behaviour::Stall) engine::Routines::Get().Start(AnswerAfter(secondsLate, std::move(answer)));
}

}  // namespace Corvane
