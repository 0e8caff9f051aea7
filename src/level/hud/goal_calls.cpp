/*
 * Watches the score, the time and the orders, and shows short calls through one text and one clip.
 * OnFrame and OnOrderStateChange choose a term, SayOnce filters it, and Say shows it without a
 * check. OnPrepare must run before each level, as it empties the list of what was said and reads
 * the new goal for the tooltip.
 */
#include "level/hud/goal_calls.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

void GoalCalls::Describe(engine::Type<GoalCalls>& type) {
  type.Field("text", &GoalCalls::text).Field("clip", &GoalCalls::clip).Call("Say", &GoalCalls::Say);
  Hears(type, &GoalCalls::OnPrepare, &GoalCalls::OnClosing, &GoalCalls::OnOrderStateChange);
}

void GoalCalls::OnPrepare(const Level_Prepare&) {
  said.clear();
  // The last level may have ended with its words.
  clip->Stop();
  // Shows the clip's last pose, so the level starts as if the words had run their course.
  clip->Sample({}, clip->Find()->length);
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("GOAL", score.CurrentGoal());
  if (auto* tooltip = Get<TooltipSummoner>())
    tooltip->SetTooltip("Objectives/" + engine::EnumName(score.Type()), &parameters);
}

void GoalCalls::OnFrame() {
  // The winning deed speaks for itself.
  if (LevelController::IsPayDoubled() && !LevelController::IsDoublePayTold()) clip->Finish();
  if (!LevelController::Undecided()) return;
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // What has not landed in the bar yet is still to come for the player.
  const int missing = score.CurrentGoal() - Needed(Get<ScoreObjWidget>()).CurrentScore();
  if (missing <= 0) return;
  // With a goal of 200 the call comes at 20 or less. Below a goal of 10 the integer division gives
  // 0, so there is no such call.
  if (!score.CountsGuests() && missing <= score.CurrentGoal() / 10) SayOnce("Objectives/Calls/NearlyThere");
  // A goal of a single guest would otherwise be called right at the start.
  if (score.CountsGuests() && missing == 1 && score.CurrentGoal() > 1) SayOnce("Objectives/Calls/OneMore");
  if (ObjectivesController::TimeObjective->IsNearlyUp()) SayOnce("Objectives/Calls/LastSeconds");
}

void GoalCalls::OnOrderStateChange(const Order::StateChange& change) {
  if (!LevelController::Undecided()) return;
  if (change.state == Order::State::EXPIRED) SayOnce("Objectives/Calls/TooLate");
  // A guest who is already let down is left out, even if the order costs a smile.
  const bool wasLate =
      change.state == Order::State::COMPLETE && change.order->CostsSmile() && !change.order->guest->IsLetDown();
  if (wasLate && ObjectivesController::ScoreObjective->Type() == ObjectiveType::Smile)
    SayOnce("Objectives/Calls/NoSmile");
}

void GoalCalls::SayOnce(const std::string& term) {
  // The clip is checked first, so a term is noted only when it is really said. A refused one from
  // OnFrame is tried again in the next frame.
  if (!clip->Playing() && said.insert(term).second) Say(term);
}

void GoalCalls::Say(const std::string& term) {
  text->SetTerm(term);
  clip->Play();
}

}  // namespace Corvane
