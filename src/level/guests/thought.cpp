#include "level/guests/thought.h"

#include "engine/input/event_system.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"

namespace Corvane {

using engine::PointerDownHandler;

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
  const GuestOrderAsset* wish = guest ? NextWishOf(*guest) : nullptr;
  if (wish) thing->SetSprite(wish->icon.Value());
  cloud->SetActive(wish);
  tapped->SetActive(wish && guest->GetSuite()->RemembersTap());
}

void Thought::OnPointerDown(engine::PointerEvent& event) {
  engine::SceneObject* behind = engine::EventSystem::Get().HandlerBehind<PointerDownHandler>(Object(), event.position);
  Suite* passed = behind ? behind->InParents<Suite>() : nullptr;
  Suite* own = InParents<Guest>()->GetSuite();
  Suite* meant = passed && passed->IsFree() ? passed : own;
  if (meant) meant->OnPointerDown(event);
}

}  // namespace Corvane
