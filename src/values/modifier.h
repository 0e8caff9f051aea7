#pragma once

#include "engine/describe/type.h"

namespace Corvane {

/// A number that bonuses scale and shift. Bonuses stack by combining their modifiers; `Calculate` reads the number.
struct Modifier {
  float baseValue = 0;                 ///< Before scaling.
  float additiveMultiplier = 0;        ///< Added to 1; those of several bonuses add up.
  float multiplicativeMultiplier = 0;  ///< Added to 1; those of several bonuses compound.
  float flatBonus = 0;                 ///< Added after scaling.

  static void Describe(engine::Type<Modifier>& type) {
    type.Field("baseValue", &Modifier::baseValue)
        .Field("additiveMultiplier", &Modifier::additiveMultiplier)
        .Field("multiplicativeMultiplier", &Modifier::multiplicativeMultiplier)
        .Field("flatBonus", &Modifier::flatBonus);
  }

  float Calculate() const { return flatBonus + baseValue * (1 + additiveMultiplier) * (1 + multiplicativeMultiplier); }
  /// Combines the other one into this.
  void Apply(const Modifier& other) { *this = *this * other; }
  /// The same modifier of a larger base.
  Modifier Apply(float base) const {
    Modifier changed = *this;
    changed.baseValue += base;
    return changed;
  }
  bool operator==(const Modifier&) const = default;

  /// Both bonuses together; not a product of their values.
  friend Modifier operator*(const Modifier& a, const Modifier& b) {
    return {a.baseValue + b.baseValue, a.additiveMultiplier + b.additiveMultiplier,
            (1 + a.multiplicativeMultiplier) * (1 + b.multiplicativeMultiplier) - 1, a.flatBonus + b.flatBonus};
  }
};

}  // namespace Corvane
