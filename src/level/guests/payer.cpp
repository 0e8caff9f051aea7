#include "level/guests/payer.h"

#include "engine/input/event_system.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"

namespace Corvane {

void Payer::OnPointerDown(engine::PointerEvent& event) {
  const auto* guest = InParents<Guest>();
  const Interactable* desk = guest && guest->order ? guest->order->Interactable() : nullptr;
  if (desk) engine::EventSystem::SendTo(desk->Object(), &engine::PointerDownHandler::OnPointerDown, event);
}

}  // namespace Corvane
