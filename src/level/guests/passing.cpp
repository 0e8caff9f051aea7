/*
 * Finds out which of several overlapping things a tap is meant for. OnPointerDown takes all hits
 * under the finger, ranks each by its Claim, and then handles the tap itself, passes it to the
 * winner's handler, or sends it on to what lies behind when nobody claims it.
 */
#include "level/guests/passing.h"

#include <algorithm>

#include "engine/input/event_system.h"
#include "level/rooms/suite.h"

namespace Corvane {

using engine::EventSystem;
using engine::PointerDownHandler;

Passing::Claim Passing::ClaimOf(const engine::RaycastHit& hit, engine::Vec2 finger) {
  const engine::SceneObject* handler = EventSystem::HandlerAbove<PointerDownHandler>(hit.object.Get());
  if (!handler) return Claim::None;
  if (const auto* guest = handler->Get<Passing>()) return guest->ClaimOf(*hit.object);
  // The wish is asked about first, since it outranks the suite around it.
  const auto* suite = handler->InParents<Suite>();
  if (suite && suite->IsWishAt(finger)) return Claim::Wish;
  return suite && suite->IsForNext(finger) ? Claim::Suite : Claim::None;
}

void Passing::OnPointerDown(engine::PointerEvent& event) {
  const EventSystem& events = EventSystem::Get();
  const std::vector<engine::RaycastHit> hits = events.RaycastAll(event.position);
  const auto claim = [&](const engine::RaycastHit& hit) { return ClaimOf(hit, event.position); };
  // The order of the enum is the ranking, and of equal claims max_element keeps the first hit.
  const auto meant = std::ranges::max_element(hits, {}, claim);
  if (meant == hits.end() || claim(*meant) == Claim::None)
    return events.SendBehind(Object(), &PointerDownHandler::OnPointerDown, event);
  engine::SceneObject* handler = EventSystem::HandlerAbove<PointerDownHandler>(meant->object.Get());
  if (handler == &Object()) return OnTapped(event);
  // The event has to name the chosen hit before another handler gets it.
  event.hit = *meant;
  EventSystem::SendTo(*handler, &PointerDownHandler::OnPointerDown, event);
}

}  // namespace Corvane
