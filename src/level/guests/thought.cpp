#include "level/guests/thought.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"

namespace Corvane {

const engine::Sprite* Thought::NextWish() const {
  const Guest* guest = Get<Guest>();
  const auto* stay = guest && guest->GetSuite() ? dynamic_cast<const MoveInOrder*>(guest->order.get()) : nullptr;
  const bool hasJustCheckedIn = stay && !stay->IsMoveOut() && stay->IsOver();
  // Whoever misses a dream room thinks of that.
  if (!hasJustCheckedIn || guest->IsLetDown() || !LevelController::Undecided()) return nullptr;
  engine::BehaviorTree* life = guest->LogicBehavior();
  if (!life) return nullptr;
  const engine::VariableTable& known = life->Variables();
  const auto* wish =
      known.Read<int>("orders") > 0 ? dynamic_cast<const GuestOrderAsset*>(known.Read<OrderAsset*>("wishes")) : nullptr;
  return wish ? wish->icon.Value() : nullptr;
}

void Thought::OnFrame() {
  const engine::Sprite* wish = NextWish();
  if (wish) thing->SetSprite(wish);
  cloud->SetActive(wish);
}

}  // namespace Corvane
