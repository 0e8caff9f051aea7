#include "level/hud/promised_keys.h"

#include <algorithm>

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
  const bool counts = score.Type() == ObjectiveType::MatchKey && score.CurrentGoal() > 0;
  const auto kept = counts ? std::ranges::count_if(engine::AtWork<Suite>::All(), IsDreamKept) : 0;
  count->Object().SetActive(kept > 0);
  count->SetText("+" + std::to_string(kept));
  share->SetFillAmount(kept > 0 ? bar->FillAmount() + float(kept) / float(score.CurrentGoal()) : 0);
}

}  // namespace Corvane
