/*
 * Small value types for flat and spatial geometry and for colors, with the arithmetic that moves,
 * blends and tests them. Operators return new values, and the compound ones are built on them.
 * Rect and Box offer Between to build them from corners, and Affine uses Rect in that way to bound
 * a mapped rectangle. Angles are given in degrees and turned into radians just before the
 * trigonometry.
 */
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <limits>
#include <numbers>

namespace engine {

struct Vec2 {
  float x = 0, y = 0;

  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator-() const { return {-x, -y}; }
  Vec2 operator*(float k) const { return {x * k, y * k}; }
  // Component by component, as for a scale; Dot gives the scalar product.
  Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  Vec2 operator/(float k) const { return {x / k, y / k}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  bool operator==(const Vec2&) const = default;

  float Length() const { return std::hypot(x, y); }
  Vec2 Normalized() const {
    float length = Length();
    // A vector too short to have a dependable direction becomes zero, which also avoids dividing
    // by zero.
    return length > 1e-6f ? *this / length : Vec2{};
  }
};

inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3() = default;
  Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  // Explicit, so that a flat vector does not gain a depth unnoticed.
  explicit Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

  Vec2 Flat() const { return {x, y}; }
  Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
  Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
  Vec3 operator-() const { return {-x, -y, -z}; }
  Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
  Vec3 operator/(float k) const { return {x / k, y / k, z / k}; }
  Vec3& operator+=(const Vec3& o) { return *this = *this + o; }
  Vec3& operator-=(const Vec3& o) { return *this = *this - o; }
  // Exact in each component; Near is the test that forgives rounding.
  bool operator==(const Vec3&) const = default;

  float Length() const { return std::sqrt(x * x + y * y + z * z); }
  Vec3 Normalized() const {
    float length = Length();
    return length > 1e-6f ? *this / length : Vec3{};
  }
};

/// Equal but for rounding: the test for "is this place zero" and the like.
inline bool Near(const Vec3& a, const Vec3& b, float within = 1e-5f) { return (a - b).Length() < within; }

// `t` is not clamped: from 10 to 20, 0.5 gives 15 and 1.5 gives 25.
template <class T>
T Lerp(const T& from, const T& to, float t) {
  return from + (to - from) * t;
}

inline float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
inline float Degrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

/// The way from one angle to another that is at most half a turn long, in degrees.
inline float ShortestTurn(float from, float to) { return std::remainder(to - from, 360.0f); }

// White and opaque by default. The arithmetic includes alpha and does not clamp, so results may
// leave the range from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
  Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
  Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
  Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  bool operator==(const Color&) const = default;
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

/// An axis-parallel rectangle, named by its lower left corner; y points up.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  // `min` must not exceed `max` on either axis, or the size turns negative and Contains finds
  // nothing.
  static Rect Between(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
  Vec2 Min() const { return {x, y}; }
  Vec2 Max() const { return {x + width, y + height}; }
  Vec2 Size() const { return {width, height}; }
  Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  // The left and lower edges belong to the rectangle, the right and upper ones do not, so a point
  // on the border between two neighbours lies in one of them.
  bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  // Rectangles that merely touch do not overlap.
  bool Overlaps(const Rect& o) const {
    return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height;
  }
  bool operator==(const Rect&) const = default;
};

/// An axis-parallel box, named by its centre and half its size.
struct Box {
  Vec3 center, extents;

  static Box Between(const Vec3& min, const Vec3& max) { return {(min + max) / 2, (max - min) / 2}; }
  Vec3 Min() const { return center - extents; }
  Vec3 Max() const { return center + extents; }
  Vec3 Size() const { return extents * 2; }
  // Unlike in Rect, all faces count as inside.
  bool Contains(const Vec3& p) const {
    Vec3 d = p - center;
    return std::abs(d.x) <= extents.x && std::abs(d.y) <= extents.y && std::abs(d.z) <= extents.z;
  }
  // Grows to hold both boxes. A default box is a point at the origin, so starting from one keeps
  // the origin in the result.
  void Include(const Box& o) {
    Vec3 low = Min(), high = Max(), min = o.Min(), max = o.Max();
    *this = Between({std::min(low.x, min.x), std::min(low.y, min.y), std::min(low.z, min.z)},
                    {std::max(high.x, max.x), std::max(high.y, max.y), std::max(high.z, max.z)});
  }
  bool operator==(const Box&) const = default;
};

/// A flat affine map: p ↦ x·p.x + y·p.y + origin.
struct Affine {
  // `x` and `y` are where the unit vectors land; the defaults change nothing.
  Vec2 x{1, 0}, y{0, 1}, origin;

  Vec2 Point(Vec2 p) const { return x * p.x + y * p.y + origin; }
  // Leaves the origin out, as offsets and sizes are not moved.
  Vec2 Direction(Vec2 p) const { return x * p.x + y * p.y; }
  /// First `o`, then this map.
  Affine operator*(const Affine& o) const { return {Direction(o.x), Direction(o.y), Point(o.origin)}; }
  /// The smallest upright rectangle around the mapped one.
  Rect Around(const Rect& r) const {
    Vec2 center = Point(r.Center()), half = r.Size() / 2;
    // Absolute values add up the farthest reach of the corners. A quarter turn with x (0, 1) and y
    // (-1, 0) makes half sizes (2, 1) into (1, 2).
    Vec2 reach{std::abs(x.x) * half.x + std::abs(y.x) * half.y, std::abs(x.y) * half.x + std::abs(y.y) * half.y};
    return Rect::Between(center - reach, center + reach);
  }
  // The factor by which areas grow; negative when the map mirrors.
  float Determinant() const { return x.x * y.y - x.y * y.x; }
  /// The way back; all zero when there is none (something is scaled to nothing).
  Affine Inverse() const {
    float d = Determinant();
    if (std::abs(d) < std::numeric_limits<float>::min()) return {{0, 0}, {0, 0}, {0, 0}};
    Affine inverse{{y.y / d, -x.y / d}, {-y.x / d, x.x / d}, {}};
    // Chosen so that the old origin goes back to zero: with scale 2 and origin (6, 0), the inverse
    // halves and has origin (-3, 0).
    inverse.origin = -inverse.Direction(origin);
    return inverse;
  }
  // Scales first, then turns counterclockwise with y up, then moves. 90 degrees with scale (2, 1)
  // gives about x (0, 2) and y (-1, 0).
  static Affine Of(Vec2 position, float degrees, Vec2 scale) {
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
    float c = std::cos(Radians(degrees)), s = std::sin(Radians(degrees));
    return {Vec2{c, s} * scale.x, Vec2{-s, c} * scale.y, position};
  }
  bool operator==(const Affine&) const = default;
};

}  // namespace engine
