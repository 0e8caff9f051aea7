/*
 * Remembers quick double taps and how long a servant has been stuck with the same task, and from
 * both decides when that task shows its refusal. Each time of being stuck is explained once.
 */
#include "level/staff/hindrance.h"

#include <algorithm>
#include <utility>

#include "engine/time/clock.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/staff/servant.h"

namespace Corvane {

void Hindrance::NoteTap(Interactable& task) {
  constexpr double aMoment = 1.5;
  const double now = engine::Clock::Get().Time(), before = std::exchange(lastTappedAt, now);
  // Taps on one task at 10.0 and 11.2 seconds mark it as tapped twice, and another at 13 clears
  // that again.
  if (std::exchange(lastTapped, task) == &task && now < before + aMoment)
    tappedTwice = task;
  else if (tappedTwice == &task)
    tappedTwice = nullptr;
}

bool Hindrance::Explain(Interactable* first, Servant& servant) {
  const double now = engine::Clock::Get().Time();
  if (std::exchange(stuckWith, first) != first) {
    stuckSince = now;
    isExplained = false;
  }
  if (!first) return false;
  // Whoever orders ahead is about to tap somebody who wants what fills the hands.
  constexpr double toThink = 1.5;
  const auto* source = dynamic_cast<const IItemSource*>(first);
  const bool isFull = !servant.HasFreeHands(1), isTappedAgain = isFull && servant.LastTask == first;
  const bool isAhead = source && isFull && !isTappedAgain;
  // While there is time to think, `||` stops before the exchange, so the explanation is still to
  // come.
  if ((isAhead && now < stuckSince + toThink) || std::exchange(isExplained, true)) return false;
  if (!isTappedAgain) return first->Refuse(servant), false;
  if (!source || tappedTwice != first) return false;
  const ItemType thing = source->SourceType();
  // True once the hands hold at least as many as are wanted.
  return std::ranges::count(servant.ItemsCarried(), thing) >= Guest::CountWanted(thing);
}

}  // namespace Corvane
