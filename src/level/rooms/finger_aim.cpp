#include "level/rooms/finger_aim.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/time/clock.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/interactables/interactable.h"
#include "level/orders/order.h"
#include "level/rooms/check_in_line.h"

namespace Corvane {

static constexpr float halfWidth = 90;  // Whoever walks is hard to hit.
static constexpr float closeBy = 45;    // But who only passes the desk is seldom meant.

/// Seen from the feet: the body, and above it the wish.
static bool IsOnGuest(engine::Vec3 away) {
  constexpr float feet = 20, withWish = 400;
  return std::abs(away.x) <= halfWidth && away.y >= -feet && away.y <= withWish;
}

/// Almost has its place in the line.
static bool IsComingUp(const Guest& guest, const GuestQueue* queue) {
  constexpr float aFewPaces = 120;
  const auto seat = queue && CheckInLine::WishOf(guest) ? queue->GetSeat(guest.Object()) : nullptr;
  return seat && (seat->Position() - guest.Object().Position()).Length() < aFewPaces;
}

void FingerAim::Watch(const Interactable& desk) {
  constexpr double reaction = 0.1;  // Longer, and whoever follows them with the finger would hit their neighbour.
  constexpr double secondTap = 0.7;
  const double now = engine::Clock::Get().Time();
  for (Guest* one : Guest::WaitingFor(desk)) {
    const Sighting sighting{one, one->Object().Position(), now};
    seen.push_back(sighting);
    if (one->HasMovedIn()) payers.push_back(sighting);
  }
  while (!seen.empty() && seen.front().since < now - reaction) seen.pop_front();
  while (!payers.empty() && payers.front().since < now - secondTap) payers.pop_front();
}

bool FingerAim::HasJustPaid(engine::Vec3 point) const {
  return std::ranges::any_of(payers, [&](const Sighting& one) {
    return IsOnGuest(point - one.place) && (!one.guest || !CheckInLine::IsStillToPay(*one.guest));
  });
}

float FingerAim::Distance(const Guest& guest, engine::Vec3 point) const {
  constexpr float height = 200;  // Above the head may be somebody behind, or their wish.
  const auto first = std::ranges::find(seen, &guest, [](const Sighting& one) { return one.guest.Get(); });
  const engine::Vec3 away = point - (first == seen.end() ? guest.Object().Position() : first->place);
  return IsOnGuest(away) ? std::abs(away.x) + std::max(0.0f, away.y - height) : std::numeric_limits<float>::infinity();
}

Guest* FingerAim::GuestAt(engine::Vec3 point, const Interactable& desk, const GuestQueue* queue) const {
  Guest* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->order || guest->order->Interactable() != &desk) continue;
    const bool isThere = guest->IsServable() || CheckInLine::IsStillToPay(*guest);
    if (!isThere && !IsComingUp(*guest, queue)) continue;
    const float distance = Distance(*guest, point);
    if (distance >= (isThere ? least : std::min(least, closeBy))) continue;
    nearest = guest;
    least = distance;
  }
  return nearest;
}

}  // namespace Corvane
