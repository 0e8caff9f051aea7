#include "level/guests/payer.h"

#include "engine/input/event_system.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"

namespace Corvane {

void Payer::OnPointerDown(engine::PointerEvent& event) {
  using engine::PointerDownHandler;
  const auto& events = engine::EventSystem::Get();
  auto* guest = InParents<Guest>();
  auto* desk = guest && guest->order ? dynamic_cast<ReceptionDesk*>(guest->order->Interactable()) : nullptr;
  if (!desk) return;
  if (LevelController::IsDoublePayTold() && guest->IsServable() && desk->ServeAtOnce(*guest)) return;
  const engine::SceneObject* behind = events.HandlerBehind<PointerDownHandler>(Object(), event.position);
  const auto* passed = behind ? behind->InParents<Suite>() : nullptr;
  if (desk->IsBilled(*guest) || (passed && desk->WouldFill(*passed)))
    events.SendBehind(Object(), &PointerDownHandler::OnPointerDown, event);
  else
    desk->OnPointerDown(event);
}

}  // namespace Corvane
