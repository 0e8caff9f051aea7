/*
 * Runs one spoken line as a task of a behaviour tree. OnStart asks the BarkController for a
 * bubble, or leaves it null when the line must not be said; OnTick waits until the bubble has gone
 * and hides a timed one itself; OnEnd releases the stage timer and clears up after an
 * interruption. `hideOnEnd` is true only while a timed bubble still has to be hidden by this task.
 */
#include "hotel/comments/bark.h"

#include <algorithm>

#include "hotel/comments/bark_controller.h"
#include "hotel/people/character.h"
#include "level/flow/level_controller.h"
#include "level/hud/stage_timer.h"

namespace Corvane {

using engine::TaskStatus;
using HideAction = BarkController::HideAction;

void Bark::Describe(engine::Type<Bark>& type) {
  type.Field("locale", &Bark::locale)
      .Field("pause", &Bark::pause)
      .Field("time", &Bark::time)
      .Field("allowOffscreen", &Bark::allowOffscreen)
      .Field("asks", &Bark::asks)
      .Field("answers", &Bark::answers)
      .Field("advises", &Bark::advises);
}

/// While many wait, nobody chats.
static bool IsBusy() { return LevelController::Playing() && !LevelController::Instance()->IsCalm(); }

void Bark::OnStart() {
  const auto* person = Object().Get<Character>();
  engine::SceneObject& mouth = person && person->SpeechPin() ? *person->SpeechPin() : Object();
  BarkController* barks = BarkController::Instance();
  bubble = nullptr;
  hideOnEnd = false;
  const bool chats = time > 0 && !answers && !advises;
  if (!barks || barks->IsQuiet() || (chats && (barks->IsSomebodySpeaking() || IsBusy()))) return;
  hideOnEnd = time > 0;
  bubble =
      barks->Play(mouth, locale.name, pause, hideOnEnd ? HideAction::None : HideAction::TapScreen, allowOffscreen, -1);
  // Set after Play, because a bubble clears these flags when it begins.
  bubble->givesWay = chats;
  bubble->comesAtOnce = advises;
  bubble->answers = answers;
  StageTimer* clock = StageTimer::Current();
  if (!hideOnEnd && clock) clock->PauseBy(*bubble);
}

TaskStatus Bark::OnTick() {
  // The answer is ready when the question goes.
  if (!bubble || !bubble->Object().Active() || (asks && bubble->IsLeaving())) {
    hideOnEnd = false;
    // A line that was never said still succeeds, unless it asks.
    return asks && !(bubble && bubble->IsSeen()) ? TaskStatus::Failure : TaskStatus::Success;
  }
  // The longer one counts: at 0.06 seconds a letter, 50 letters stay for 3 seconds even if `time`
  // is 2.
  if (hideOnEnd && bubble->SeenFor() >= std::max(time, bubble->ReadingTime())) {
    bubble->Hide();
    hideOnEnd = false;
  }
  return TaskStatus::Running;
}

void Bark::OnEnd() {
  if (!bubble) return;
  if (StageTimer* clock = StageTimer::Current()) clock->UnpauseBy(*bubble);
  // Still true only if the task ends before its time was up; a bubble that waits for a tap is left
  // alone.
  if (hideOnEnd) bubble->Hide();
}

}  // namespace Corvane
