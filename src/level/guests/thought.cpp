#include "level/guests/thought.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/tappable.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"
#include "level/stations/reunion.h"

namespace Corvane {

const GuestOrderAsset* Thought::WishesOf(const Guest& guest) {
  engine::BehaviorTree* life = guest.LogicBehavior();
  return life ? dynamic_cast<const GuestOrderAsset*>(life->Variables().Read<OrderAsset*>("wishes")) : nullptr;
}

const GuestOrderAsset* Thought::NextWishOf(const Guest& guest) {
  const auto* stay = guest.GetSuite() ? dynamic_cast<const MoveInOrder*>(guest.order.get()) : nullptr;
  const bool hasJustCheckedIn = stay && !stay->IsMoveOut() && stay->IsOver();
  // Whoever misses a dream room thinks of that.
  if (!hasJustCheckedIn || guest.IsLetDown() || !LevelController::Undecided()) return nullptr;
  const GuestOrderAsset* wishes = WishesOf(guest);
  return wishes && guest.LogicBehavior()->Variables().Read<int>("orders") > 0 ? wishes : nullptr;
}

/// What the guest will want with its family, once it is their turn; null for all others.
static const GuestOrderAsset* FamilyWishOf(const Guest& guest) {
  const Order* order = guest.order.get();
  const bool isToCome = order && order->GetState() == Order::State::NON_SERVABLE && order->Interactable();
  const bool stands = guest.personWalker && guest.personWalker->CurrentSpeed() <= 0;
  return isToCome && stands && order->Interactable()->Get<Reunion>()
             ? dynamic_cast<const GuestOrderAsset*>(order->asset)
             : nullptr;
}

void Thought::OnFrame() {
  const Guest* guest = InParents<Guest>();
  if (!guest) return cloud->SetActive(false);
  const Suite* suite = guest->GetSuite();
  // On the way there it would hide others, and be taken for what they want.
  const bool isInSuite = suite && suite->IsGuestThere();
  const GuestOrderAsset* wish = isInSuite ? NextWishOf(*guest) : FamilyWishOf(*guest);
  if (wish) thing->SetSprite(wish->icon.Value());
  cloud->SetActive(wish);
  const auto* taps = guest->Get<Tappable>();
  if (noted) noted->SetActive(taps && taps->IsSeenTo());
}

}  // namespace Corvane
