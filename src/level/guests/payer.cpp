/*
 * Leads taps on a guest whose order belongs to a reception desk to that desk. ClaimOf says how
 * strongly the guest claims the tap and OnTapped carries it out; both ask IsServedAtOnce, so that
 * the claim and the deed agree.
 */
#include "level/guests/payer.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/rooms/reception_desk.h"

namespace Corvane {

void Payer::Describe(engine::Type<Payer>& type) { type.Field("tapped", &Payer::tapped); }

// A desk that is not null also proves that there is a guest with an order, which the callers rely
// on when they dereference both.
ReceptionDesk* Payer::Desk() const {
  const auto* guest = InParents<Guest>();
  return guest && guest->order ? dynamic_cast<ReceptionDesk*>(guest->order->Interactable()) : nullptr;
}

static bool IsOnTheWay(const Guest& guest) { return guest.order->GetState() == Order::State::NON_SERVABLE; }

void Payer::OnFrame() {
  const auto* guest = InParents<Guest>();
  const ReceptionDesk* desk = Desk();
  tapped->SetActive(desk && IsOnTheWay(*guest) && (desk->IsBilled(*guest) || desk->WasTapped(*guest)));
}

/// During double pay nobody has to arrive first.
static bool IsServedAtOnce(const Guest& guest) {
  if (IsOnTheWay(guest)) return LevelController::LastOrdersLeft() > 0;
  return LevelController::IsDoublePayTold() && guest.IsServable();
}

Passing::Claim Payer::ClaimOf(const engine::SceneObject&) const {
  const ReceptionDesk* desk = Desk();
  if (!desk) return Claim::None;
  const Guest& guest = *InParents<Guest>();
  if (IsServedAtOnce(guest)) return Claim::Wish;
  // A guest who is billed already lets the tap through to whatever else is there.
  return desk->IsBilled(guest) ? Claim::None : Claim::Person;
}

void Payer::OnTapped(engine::PointerEvent& event) {
  auto& guest = *InParents<Guest>();
  const bool isServed = IsServedAtOnce(guest);
  // The guest has not arrived yet, so its order is made servable before the desk is asked to serve
  // it. If the desk declines, the tap goes to it as an ordinary one.
  if (isServed && IsOnTheWay(guest)) guest.SetOrderState(Order::State::SERVABLE);
  if (!isServed || !Desk()->ServeAtOnce(guest)) Desk()->OnPointerDown(event);
}

}  // namespace Corvane
