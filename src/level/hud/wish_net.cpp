/*
 * Catches touches that may miss their target and finds whom they were meant for. An open wish
 * right under the finger comes first, then ready guests within reach, and last whatever lies
 * behind.
 */
#include "level/hud/wish_net.h"

#include <algorithm>
#include <vector>

#include "engine/draw/camera.h"
#include "engine/input/event_system.h"
#include "engine/scene/at_work.h"
#include "level/guests/guest.h"
#include "level/hud/guest_bubble.h"
#include "level/interactables/interactable.h"
#include "level/orders/order.h"

namespace Corvane {

/// From the finger to the guest or the wish over their head.
static float WayTo(const Guest& guest, engine::Vec2 finger) {
  constexpr float withWish = 370;
  const engine::Vec2 way = finger - guest.Object().Position().Flat();
  // Height from the guest's position up to 370 above it costs nothing: a finger 50 beside and 200
  // above is 50 away, and at 400 above about 58.
  return engine::Vec2{way.x, way.y - std::clamp(way.y, 0.0f, withWish)}.Length();
}

void WishNet::OnPointerDown(engine::PointerEvent& event) {
  constexpr float reach = 230;
  const auto& events = engine::EventSystem::Get();
  engine::SceneObject* hit = events.HandlerBehind<PointerDownHandler>(Object(), event.position);
  auto* wish = hit ? hit->Get<GuestBubble>() : nullptr;
  if (wish && wish->IsOpen()) return wish->OnPointerDown(event);
  const engine::Vec2 finger = engine::Camera::Main()->ScreenToWorld(engine::Vec3(event.position)).Flat();
  std::vector<Guest*> waiting = engine::AtWork<Guest>::All();
  std::erase_if(waiting, [&](const Guest* one) { return !one->IsReady() || WayTo(*one, finger) > reach; });
  std::ranges::sort(waiting, {}, [&](const Guest* one) { return WayTo(*one, finger); });
  // Nearest first; a guest who cannot be served at once leaves the touch to the next.
  for (Guest* one : waiting)
    if (Interactable* service = one->order->Interactable(); service && service->ServeAtOnce(*one)) return;
  events.SendBehind(Object(), &PointerDownHandler::OnPointerDown, event);
}

}  // namespace Corvane
