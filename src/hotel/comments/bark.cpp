#include "hotel/comments/bark.h"

#include "engine/time/clock.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/people/character.h"
#include "level/hud/stage_timer.h"

namespace Corvane {

using engine::TaskStatus;
using HideAction = BarkController::HideAction;

void Bark::Describe(engine::Type<Bark>& type) {
  type.Field("locale", &Bark::locale)
      .Field("pause", &Bark::pause)
      .Field("time", &Bark::time)
      .Field("allowOffscreen", &Bark::allowOffscreen)
      .Field("asks", &Bark::asks);
}

void Bark::OnStart() {
  const auto* person = Object().Get<Character>();
  engine::SceneObject& mouth = person && person->bubblePin ? *person->bubblePin : Object();
  t = 0;
  hideOnEnd = time > 0;
  bubble = BarkController::Instance()->Play(mouth, locale.name, pause,
                                            hideOnEnd ? HideAction::None : HideAction::TapScreen, allowOffscreen, -1);
  StageTimer* clock = StageTimer::Current();
  if (!hideOnEnd && clock) clock->PauseBy(*bubble);
}

TaskStatus Bark::OnTick() {
  if (!bubble || !bubble->Object().Active()) {
    hideOnEnd = false;
    return asks && bubble && !bubble->IsSeen() ? TaskStatus::Failure : TaskStatus::Success;
  }
  // While it stops the game's time itself, real time counts.
  t += pause ? engine::Clock::Get().RealDelta() : engine::Clock::Get().Delta();
  if (hideOnEnd && t >= time) {
    bubble->Hide();
    hideOnEnd = false;
  }
  return TaskStatus::Running;
}

void Bark::OnEnd() {
  if (!bubble) return;
  if (StageTimer* clock = StageTimer::Current()) clock->UnpauseBy(*bubble);
  if (hideOnEnd) bubble->Hide();
}

}  // namespace Corvane
