#include "level/guests/thought.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

const GuestOrderAsset* Thought::NextWishOf(const Guest& guest) {
  const auto* stay = guest.GetSuite() ? dynamic_cast<const MoveInOrder*>(guest.order.get()) : nullptr;
  const bool hasJustCheckedIn = stay && !stay->IsMoveOut() && stay->IsOver();
  // Whoever misses a dream room thinks of that.
  if (!hasJustCheckedIn || guest.IsLetDown() || !LevelController::Undecided()) return nullptr;
  engine::BehaviorTree* life = guest.LogicBehavior();
  if (!life) return nullptr;
  const engine::VariableTable& known = life->Variables();
  return known.Read<int>("orders") > 0 ? dynamic_cast<const GuestOrderAsset*>(known.Read<OrderAsset*>("wishes"))
                                       : nullptr;
}

void Thought::OnFrame() {
  const Guest* guest = InParents<Guest>();
  const Suite* suite = guest ? guest->GetSuite() : nullptr;
  // On the way there it would hide others, and be taken for what they want.
  const GuestOrderAsset* wish = suite && suite->IsGuestThere() ? NextWishOf(*guest) : nullptr;
  if (wish) thing->SetSprite(wish->icon.Value());
  cloud->SetActive(wish);
}

}  // namespace Corvane
