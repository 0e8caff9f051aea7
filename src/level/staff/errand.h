#pragma once

#include "engine/base/math.h"

namespace Corvane {

class Interactable;

/// One of a servant's tasks, seen from where the servant is: how far it is, and whether it can wait.
struct Errand {
  Errand(const Interactable& task, engine::Vec2 here);

  /// Where its servant will stand.
  static engine::Vec2 PlaceOf(const Interactable& task);
  /// Others wait for the suite of whoever waits there, or it matters as much.
  static bool IsUrgent(const Interactable& task);
  /// Who waits there has time, and lets others go first.
  static bool IsCalm(const Interactable& task);

  /// It goes first even if something else is nearer.
  bool CannotWaitFor(const Errand& next) const { return IsMoreUrgentThan(next) || LosesPatienceBefore(next); }
  /// Doing it first makes the way to the next one hardly longer, or not too long for what it is.
  bool IsOnTheWayTo(const Errand& next) const;

  engine::Vec2 place;
  float way;             ///< How far that is.
  bool isThing;          ///< It fills a hand.
  bool isUrgent;         ///< As `IsUrgent` says.
  bool isCalm;           ///< As `IsCalm` says.
  bool isBegun = false;  ///< The servant is on the way there.

 private:
  /// Whoever is there keeps others from a suite, and would for long. But nobody turns round right before the next one.
  bool IsMoreUrgentThan(const Errand& next) const;
  /// A thing can wait for whoever is losing patience, and so can a calm guest unless the servant is there.
  bool LosesPatienceBefore(const Errand& next) const;
  float LongestDetourBefore(const Errand& next) const;
};

}  // namespace Corvane
