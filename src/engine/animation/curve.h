#pragma once

#include <span>
#include <vector>

#include "engine/describe/content.h"

namespace engine {

template <class T>
class Type;

/// A value that changes over time, drawn through keys. Outside of them the first and the last one hold. A new curve
/// leads straight from (0, 0) to (1, 1).
///
/// In content: pairs of time and value, `bounce="0 0  0.6 1.1  1 1"`, which are joined smoothly; or, to bend it by
/// hand, `<bounce><key time="0" value="0" in="0" out="2"/> …</bounce>`.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  ///< How steeply the curve arrives and leaves.
    static void Describe(Type<Key>& type);
  };

  Curve() : Curve(std::vector<Key>{{0, 0, 1, 1}, {1, 1, 1, 1}}) {}
  explicit Curve(std::vector<Key> keys);
  /// Smoothly through points of (time, value). One that is `closed` also passes smoothly from its end to its beginning.
  static Curve Through(std::span<const Vec2> points, bool closed = false);

  float At(float time) const;
  float Start() const { return keys.front().time; }
  float End() const { return keys.back().time; }
  const std::vector<Key>& Keys() const { return keys; }

 private:
  std::vector<Key> keys;  ///< By time, never empty.
};

/// Reads pairs of time and value; false when that is not what they are. Two of the same time make a jump.
bool ReadPoints(std::vector<Vec2>& points, std::string_view text);

template <>
struct Content<Curve> {
  static constexpr const char* expected = "pairs of time and value, the times rising";
  static bool Text(Curve& curve, std::string_view text, const ContentPlace& place);
  static void Element(Curve& curve, const ContentPlace& place);
};

}  // namespace engine
