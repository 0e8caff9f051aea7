/*
 * Works out, frame by frame, how many match keys are promised but not yet in the bar, for a label
 * and a fill that runs ahead.
 */
#include "level/hud/promised_keys.h"

#include <algorithm>

#include "level/flow/level_controller.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/suite.h"

namespace Corvane {

static bool IsDreamKept(const Suite* suite) {
  const Guest* next = suite->KeptFor();
  const MoveInOrder* stay = next ? CheckInLine::WishOf(*next) : nullptr;
  return stay && stay->DreamsOf(*suite);
}

void PromisedKeys::OnFrame() {
  auto* share = Get<engine::Image>();
  if (!share || !bar || !count) return;
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const bool counts =
      score.Type() == ObjectiveType::MatchKey && score.CurrentGoal() > 0 && LevelController::Undecided();
  const auto* shown = InParents<ScoreObjWidget>();
  const auto kept = counts ? int(std::ranges::count_if(engine::AtWork<Suite>::All(), IsDreamKept)) : 0;
  // What was promised and is still on its way into the bar.
  const bool hasPromised = counts && shown && count->Object().ActiveSelf();
  // With 1 suite kept, a score of 7 and 5 landed, this is 3 if the label was already on. Keys in
  // flight do not light it by themselves.
  const int promised = kept + (hasPromised ? std::max(0, score.CurrentScore() - shown->CurrentScore()) : 0);
  count->Object().SetActive(promised > 0);
  count->SetText("+" + std::to_string(promised));
  // At a goal of 10, 3 promised take a bar at 0.5 to 0.8. Without a goal promised is 0, so nothing
  // is divided by it.
  share->SetFillAmount(promised > 0 ? bar->FillAmount() + float(promised) / float(score.CurrentGoal()) : 0);
}

}  // namespace Corvane
