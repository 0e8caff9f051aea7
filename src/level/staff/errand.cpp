/*
 * Weighs two of a servant's tasks against each other by walking distance and by the patience of
 * the guests at each. The constructor measures from where the servant is now, so an errand is a
 * snapshot and has to be built anew once anybody moves. Distances are straight lines between
 * standing points.
 */
#include "level/staff/errand.h"

#include <algorithm>

#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/staff/urgent.h"

namespace Corvane {

static float Way(engine::Vec2 from, engine::Vec2 to) { return (to - from).Length(); }

// `way` is measured from `place`, so `place` has to stay declared before it.
Errand::Errand(const Interactable& task, engine::Vec2 here)
    : place(PlaceOf(task)),
      way(Way(here, place)),
      isThing(dynamic_cast<const IItemSource*>(&task)),
      isUrgent(IsUrgent(task)),
      isCalm(IsCalm(task)) {}

engine::Vec2 Errand::PlaceOf(const Interactable& task) {
  return (task.StandPoint() ? *task.StandPoint() : task.Object()).Position().Flat();
}

bool Errand::IsUrgent(const Interactable& task) {
  return task.Get<Urgent>() || std::ranges::any_of(Guest::WaitingFor(task), &Guest::IsInTheWay);
}

bool Errand::IsCalm(const Interactable& task) {
  // A place where nobody waits is not calm, though `all_of` alone would say so.
  const std::vector<Guest*> waiting = Guest::WaitingFor(task);
  return !waiting.empty() && std::ranges::all_of(waiting, &Guest::IsCalm);
}

bool Errand::IsMoreUrgentThan(const Errand& next) const {
  constexpr float aFewPaces = 250, aShortWay = 500;
  // With 100 to here, 400 to the next and 300 between them, the delay is 400 + 300 - 100 = 600,
  // which exceeds 500.
  const float delay = next.way + Way(place, next.place) - way;  // When the next one goes first.
  const bool isAlmostThere = next.isBegun && next.way < aFewPaces;
  return isUrgent && !next.isUrgent && next.isCalm && !isAlmostThere && delay > aShortWay;
}

bool Errand::LosesPatienceBefore(const Errand& next) const {
  constexpr float aStep = 60;
  return !isThing && !isCalm && (next.isThing || next.isCalm) && next.way >= aStep;
}

/// Players expect the order of their taps, and what is in hand to be brought before more is fetched, unless that lies
/// on the same counter.
float Errand::LongestDetourBefore(const Errand& next) const {
  constexpr float inPassing = 200, aFewPaces = 200, thereAndBack = 400, nextDoor = 800;
  if (isThing && way < aFewPaces) return thereAndBack;
  return !isThing && (next.isThing || IsMoreUrgentThan(next)) ? nextDoor : inPassing;
}

bool Errand::IsOnTheWayTo(const Errand& next) const {
  return way + Way(place, next.place) - next.way < LongestDetourBefore(next);
}

}  // namespace Corvane
