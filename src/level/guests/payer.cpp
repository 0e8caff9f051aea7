#include "level/guests/payer.h"

#include "engine/input/event_system.h"
#include "level/guests/guest.h"
#include "level/rooms/reception_desk.h"

namespace Corvane {

void Payer::OnPointerDown(engine::PointerEvent& event) {
  const auto* guest = InParents<Guest>();
  auto* desk = guest && guest->order ? dynamic_cast<ReceptionDesk*>(guest->order->Interactable()) : nullptr;
  if (desk && desk->IsBilled(*guest))
    engine::EventSystem::Get().SendBehind(Object(), &engine::PointerDownHandler::OnPointerDown, event);
  else if (desk)
    desk->OnPointerDown(event);
}

}  // namespace Corvane
