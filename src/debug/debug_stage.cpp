/*
 * Ends the running level at once for testers, as a win or a loss. Both buttons go through Begin,
 * which lets one press through until the next level is prepared or a second chance is used.
 */
#include "debug/debug_stage.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"
#include "menu/settings/settings_controller.h"
#include "tutor/tutor_screen.h"

namespace Corvane {

void DebugStage::Describe(engine::Type<DebugStage>& type) {
  type.Call("OnWinClick", &DebugStage::OnWinClick)
      .Call("OnLoseClick", &DebugStage::OnLoseClick)
      .Inject(&DebugStage::Init);
  Hears(type, &DebugStage::OnLevelPrepare, &DebugStage::OnSecondChance);
}

bool DebugStage::Begin() {
  // The exchange comes last: a press without cheats or outside a level does not use up the one
  // try.
  if (!settingsController->Cheats() || !LevelController::Playing() || std::exchange(winOrLoseOnce, true)) return false;
  if (TutorScreen* lessons = TutorScreen::Instance()) {
    // An open lesson is put away and its lock lifted before the level ends.
    lessons->HideTutor();
    lessons->Lock(false);
  }
  return true;
}

void DebugStage::OnWinClick() {
  if (!Begin()) return;
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // Every goal is met before the time is ended; OnLoseClick leaves the scores as they are.
  score.SetGoldScore(score.GoldGoal());
  score.SetLikesScore(score.LikesGoal());
  score.SetMatchKeysScore(score.MatchKeyGoal());
  score.SetSmileScore(score.SmileGoal());
  score.SetKeysScore(score.KeyGoal());
  ObjectivesController::TimeObjective->EndNow();
}

void DebugStage::OnLoseClick() {
  if (Begin()) ObjectivesController::TimeObjective->EndNow();
}

}  // namespace Corvane
